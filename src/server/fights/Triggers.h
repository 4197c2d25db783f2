#pragma once

#include "server/fights/Contender.h"

namespace tolvex::server {

// Tells both fighters' bonuses what happens, before a move and after it.
void AnnounceMove(Contender& me, Contender& other, const FightMove& move, bool isCombo, const FightClock& clock);
void AnnounceOutcome(Contender& me, Contender& other, const FightMove& move, MoveOutcomeEnum outcome, bool isCombo);

}
