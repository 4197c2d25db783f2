#pragma once

#include "shared/enums/AllSkillsEnum.h"

#include <algorithm>
#include <string>
#include <vector>

namespace tolvex {

struct SkillChangeData {
    std::int32_t ID = 0;
    AllSkillsEnum Skill{};
    std::int32_t ChangeValue = 0;
};

// An exercise that a trainer offers, as screens list it.
struct TrainingTypeData {
    std::uint8_t ID = 0;
    std::string Type;          // its name
    std::int32_t Duration = 0; // in minutes
    std::vector<SkillChangeData> SkillChanges;

    std::int32_t GetSkillChangeValue(AllSkillsEnum skill) const {
        const auto change = std::ranges::find(SkillChanges, skill, &SkillChangeData::Skill);
        return change == SkillChanges.end() ? 0 : change->ChangeValue;
    }
};

}
