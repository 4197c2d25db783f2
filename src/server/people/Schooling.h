#pragma once

#include "base/core/OrderedMap.h"
#include "base/core/RandomGenerator.h"

#include <cstdint>

namespace tolvex::server {

// The skills and game plans of server-made fighters. A style is a row of the recruits' presets; 0 is without a style.
namespace Schooling {

using Skills = OrderedMap<std::uint8_t, std::int32_t>; // points by skill
using Plan = OrderedMap<std::uint8_t, std::uint8_t>;   // points by tactic

// Distributes the points of the fight skills. `bent` is the share of training, from 0 to 1, that follows the style.
Skills FightSkills(std::int32_t points, std::uint8_t style, double bent);
// Includes the usual base stats of that level: without them the fighter would lose against equals.
Skills SkillsAt(double level, std::uint8_t style, double bent);

// The skill points at a level: 3.5 is half-way between the ends of level 3 and level 4.
std::int32_t PointsAt(double level);
std::int32_t BaseStatAt(double level);

Plan PlanOf(std::uint8_t style);
// A plan for these fight skills: the fighter mostly tries what they can do best.
Plan PlanFor(const Skills& skills);
std::uint8_t DrawStyle(RandomGenerator& random);

}

}
