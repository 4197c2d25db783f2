#pragma once

#include "server/combat/Dice.h"
#include "shared/messages/Fights.h"

namespace tolvex::server {

// Each of the three judges gives the winner of the round 10 points and the other 9, or 8 after a clear round. Even
// rounds are very rare.
void JudgeRound(FightRoundDTO& round, int redPoints, int bluePoints, Dice& dice);

// The majority of the judges decides. Players also see the points of the whole fight, and the fighter with more points
// must not lose: if necessary, judges change their score of a round.
FightResult JudgeFight(FightDTO& fight, int redPoints, int bluePoints);

}
