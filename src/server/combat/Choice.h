#pragma once

#include "server/combat/Contender.h"
#include "server/combat/Dice.h"

namespace tolvex::server {

// Chooses a fighter's next move: first the way, by game plan, success so far and current intent, then the move, by the
// risk they take. `isCombo` allows only moves that can follow at once. Null if no move ends before the bell.
const FightMove* ChooseMove(Contender& me, const Contender& other, const FightClock& clock, bool isCombo, Dice& dice);

}
