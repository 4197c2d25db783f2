#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

struct SkillGRSI;

// A statistic of a fighter.
struct FighterStatisticGRSI : GridRowStorageItem {
    DESCRIBED(FighterStatisticGRSI)

    std::string LocKey;
    std::uint8_t SkillId = 0;
    bool IsDefended = false; // counts defenses against the skill

    std::string Name() const { return Localise(LocKey, "Name"); }

    RowPointer<tolvex::SkillGRSI> SkillGRSI() const;
};

class FighterStatisticGSI : public ByteStaticGSI<StorageKeyType::FighterStatistics, FighterStatisticGRSI> {};

}
