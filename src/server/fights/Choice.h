#pragma once

#include "server/fights/Contender.h"
#include "server/fights/Dice.h"

namespace tolvex::server {

// What a fighter does next: first which way he goes, by his plan, by what has worked tonight and by what he has in mind,
// then with which move, by the risk that he takes. `isCombo` leaves him the moves that follow another at once. Null when
// no move ends near enough to the bell.
const FightMove* ChooseMove(Contender& me, const Contender& other, const FightClock& clock, bool isCombo, Dice& dice);

}
