#pragma once

#include "server/combat/Contender.h"
#include "server/combat/Dice.h"

namespace tolvex::server {

// The chances and effects of a move between these two fighters at this moment.
namespace Chances {

// A lead of one level multiplies the odds by e to this power.
constexpr double edge = 0.22;

// The fighter's lead over the opponent with this move, in levels.
double Lead(const Contender& me, const Contender& other, const FightMove& move);
MoveOutcomeEnum Try(const Contender& me, const Contender& other, const FightMove& move, Dice& dice);
double Damage(const Contender& me, const Contender& other, const FightMove& move, bool isCritical, Dice& dice);
// A fighter with more initiative moves more often.
double Initiative(const Contender& fighter);
// The energy that the move costs the fighter.
double Cost(const Contender& me, const Contender& other, const FightMove& move);

}

}
