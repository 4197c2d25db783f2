#pragma once

#include "base/core/OrderedMap.h"
#include "base/core/RandomGenerator.h"

#include <cstdint>

namespace tolvex::server {

// What the server's fighters have learnt. A style is a row of the recruits' presets; 0 is somebody who does everything
// alike.
namespace Schooling {

using Skills = OrderedMap<std::uint8_t, std::int32_t>; // points by skill
using Plan = OrderedMap<std::uint8_t, std::uint8_t>;   // points by tactic

// Points of the fight skills. `bent` is the part of his training, from 0 to 1, that followed his style.
Skills FightSkills(std::int32_t points, std::uint8_t style, double bent);
// With all base stats as a fighter of that level usually has them: without these he loses against his equals.
Skills SkillsAt(double level, std::uint8_t style, double bent);

// The points of a fighter who has come so far: 3.5 is half-way from the end of level 3 to the end of level 4.
std::int32_t PointsAt(double level);
std::int32_t BaseStatAt(double level);

Plan PlanOf(std::uint8_t style);
std::uint8_t DrawStyle(RandomGenerator& random);

}

}
