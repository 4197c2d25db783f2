#pragma once

#include "shared/enums/AllSkillsEnum.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace tolvex {

// A move that a skill brings, as soon as a fighter has the points for it.
struct MoveLine {
    std::uint8_t Id = 0;
    std::string name;
    std::int32_t needed = 0;
    std::int32_t damage = 0; // 0 for one that hurts nobody
    std::int32_t points = 0; // that judges give for it
    bool isLearned = false;
    bool isNew = false; // learned since he had `before` points
};

// The easiest first.
std::vector<MoveLine> MovesOfSkill(AllSkillsEnum skill, std::int32_t points, std::optional<std::int32_t> before = {});

// What a training was good for: the first move that it has brought, or else the next one. Nothing when he knows all.
std::optional<MoveLine> MoveOnTheWay(AllSkillsEnum skill, std::int32_t before, std::int32_t points);

}
