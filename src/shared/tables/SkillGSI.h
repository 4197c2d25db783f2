#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

struct SkillGRSI : GridRowStorageItem {
    DESCRIBED(SkillGRSI)

    std::string LocKey;
    bool AttackType = false;
    bool DefenseType = false;
    bool CoreStatType = false;

    std::string Name() const { return Localise(LocKey, "Name"); }
    std::string ShortName() const { return Localise(LocKey, "ShortName"); }
    std::string Description() const { return Localise(LocKey, "Description"); }
};

class SkillGSI : public ByteStaticGSI<StorageKeyType::Skills, SkillGRSI> {};

}
