#pragma once

#include "base/core/OrderedMap.h"
#include "shared/data/GridKinds.h"

namespace tolvex {

// A background that a recruit may have, and the skills that it recommends.
struct CustomRecruitSkillsPresetsGRSI : GridRowStorageItem {
    DESCRIBED(CustomRecruitSkillsPresetsGRSI)

    std::string LocKey;
    OrderedMap<std::uint8_t, std::int32_t> SkillIdValue; // by skill

    std::uint8_t BestSkill() const; // the one with the most points

    std::string Name() const { return Localise(LocKey, "Name"); }
    std::string Description() const { return Localise(LocKey, "Description"); }
};

class CustomRecruitSkillsPresetsGSI
    : public ByteStaticGSI<StorageKeyType::CustomRecruitSkillsPresets, CustomRecruitSkillsPresetsGRSI> {};

}
