#pragma once

#include "server/fights/Dice.h"
#include "shared/messages/Fights.h"

namespace tolvex::server {

// Three judges give the better man of a round 10 and the other 9, or 8 when it was clear. Hardly ever is a round even.
void JudgeRound(FightRoundDTO& round, int redPoints, int bluePoints, Dice& dice);

// What most of them say. Players read the points of the whole fight beside it, and who has more of them must not lose:
// as many judges as it takes see a round the other way.
FightResult JudgeFight(FightDTO& fight, int redPoints, int bluePoints);

}
