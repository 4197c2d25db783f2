#pragma once

#include "server/combat/Contender.h"

namespace tolvex::server {

// Reports what happens to the bonuses of both fighters, before and after a move.
void AnnounceMove(Contender& me, Contender& other, const FightMove& move, bool isCombo, const FightClock& clock);
void AnnounceOutcome(Contender& me, Contender& other, const FightMove& move, MoveOutcomeEnum outcome, bool isCombo);

}
