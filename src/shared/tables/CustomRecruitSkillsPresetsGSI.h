#pragma once

#include "base/core/OrderedMap.h"
#include "shared/data/GridKinds.h"

namespace tolvex {

// A possible background of a recruit, with the recommended skills.
struct CustomRecruitSkillsPresetsGRSI : GridRowStorageItem {
    DESCRIBED(CustomRecruitSkillsPresetsGRSI)

    std::string LocKey;
    OrderedMap<std::uint8_t, std::int32_t> SkillIdValue; // by skill

    std::uint8_t BestSkill() const; // the skill with the most points

    std::string Name() const { return Localise(LocKey, "Name"); }
    std::string Description() const { return Localise(LocKey, "Description"); }
};

class CustomRecruitSkillsPresetsGSI
    : public ByteStaticGSI<StorageKeyType::CustomRecruitSkillsPresets, CustomRecruitSkillsPresetsGRSI> {};

}
