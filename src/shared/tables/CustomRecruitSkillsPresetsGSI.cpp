/*
 * Lists the columns of a recruit background and picks its strongest skill.
 */
#include "shared/tables/CustomRecruitSkillsPresetsGSI.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(CustomRecruitSkillsPresetsGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, SkillIdValue);
}
GRID(CustomRecruitSkillsPresetsGSI);

std::uint8_t CustomRecruitSkillsPresetsGRSI::BestSkill() const {
    // On a tie the skill that comes first in the map wins.
    const auto best = std::ranges::max_element(SkillIdValue, {}, [](const auto& skill) { return skill.second; });
    // Without skills the result is 0, so callers must not take 0 for a skill.
    return best == SkillIdValue.end() ? 0 : best->first;
}

}
