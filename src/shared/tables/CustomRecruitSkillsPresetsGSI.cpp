#include "shared/tables/CustomRecruitSkillsPresetsGSI.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(CustomRecruitSkillsPresetsGRSI) {
    d.Member(0, "LocKey", &CustomRecruitSkillsPresetsGRSI::LocKey)
        .Member(1, "SkillIdValue", &CustomRecruitSkillsPresetsGRSI::SkillIdValue);
}
GRID(CustomRecruitSkillsPresetsGSI);

std::uint8_t CustomRecruitSkillsPresetsGRSI::BestSkill() const {
    const auto best = std::ranges::max_element(SkillIdValue, {}, [](const auto& skill) { return skill.second; });
    return best == SkillIdValue.end() ? 0 : best->first;
}

}
