#pragma once

#include "shared/data/GridKinds.h"
#include "shared/enums/DisciplineRarity.h"
#include "shared/enums/FightEngineEffectCalculation.h"
#include "shared/enums/FightEngineEffectType.h"

namespace tolvex {

// A stat that a card can have, with its range for each rarity.
struct DisciplineStatGRSI : GridRowStorageItem {
    DESCRIBED(DisciplineStatGRSI)

    std::string LocKey;
    double CommonMin = 0;
    double CommonMax = 0;
    double EpicMin = 0;
    double EpicMax = 0;
    double LegendaryMin = 0;
    double LegendaryMax = 0;
    std::string Trigger;
    std::string Effect;
    FightEngineEffectCalculation EffectCalculation{};
    FightEngineEffectType EffectType{};
    double Duration = 0;
    std::int32_t Stacks = 0;
    std::string ReferencedFlag;

    std::string ShortName() const { return Localise(LocKey, "ShortName"); }
    std::string LongName() const { return Localise(LocKey, "LongName"); }

    // The range of the stat for cards of this rarity.
    double Min(DisciplineRarity rarity) const;
    double Max(DisciplineRarity rarity) const;
};

class DisciplineStatGSI : public IntStaticGSI<StorageKeyType::DisciplineStats, DisciplineStatGRSI> {};

}
