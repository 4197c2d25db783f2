#pragma once

#include "shared/enums/AllSkillsEnum.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace tolvex {

// A move that a fighter learns with enough points in a skill.
struct MoveLine {
    std::uint8_t Id = 0;
    std::string name;
    std::int32_t needed = 0;
    std::int32_t damage = 0; // 0 if the move does no damage
    std::int32_t points = 0; // from the judges
    bool isLearned = false;
    bool isNew = false; // learned since the skill had `before` points
};

// Sorted by required points, lowest first.
std::vector<MoveLine> MovesOfSkill(AllSkillsEnum skill, std::int32_t points, std::optional<std::int32_t> before = {});

// The result of a training: the first move learned, or else the next one. Nothing if all moves are known.
std::optional<MoveLine> MoveOnTheWay(AllSkillsEnum skill, std::int32_t before, std::int32_t points);

}
