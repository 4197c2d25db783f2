#pragma once

#include "server/fights/Contender.h"
#include "server/fights/Dice.h"

namespace tolvex::server {

// What a move comes to between these two, right now.
namespace Chances {

// The odds of one who is a level above grow by this power of e.
constexpr double edge = 0.105;

// How far he is above the other with it, in levels.
double Lead(const Contender& me, const Contender& other, const FightMove& move);
MoveOutcomeEnum Try(const Contender& me, const Contender& other, const FightMove& move, Dice& dice);
double Damage(const Contender& me, const Contender& other, const FightMove& move, bool isCritical, Dice& dice);
// Who has more of it moves more often.
double Initiative(const Contender& fighter);
// The energy that it takes from him.
double Cost(const Contender& me, const Contender& other, const FightMove& move);

}

}
