#include "client/fighters/FighterInfo.h"

#include "shared/rules/FighterSkillHelper.h"

namespace tolvex {

std::uint8_t FighterInfo::Level() const {
    return FighterSkillHelper::GetFighterLevel(simple->MaxSumSkills);
}

}
