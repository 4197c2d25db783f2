#pragma once

#include "shared/data/GridKinds.h"
#include "shared/enums/FightEngineEffectCalculation.h"
#include "shared/enums/FightEngineEffectType.h"

namespace tolvex {

// The effect of a card in a fight, at one of its levels.
struct DisciplineEffectGRSI : GridRowStorageItem {
    DESCRIBED(DisciplineEffectGRSI)

    std::string LocKey;
    std::int32_t DisciplineId = 0;
    std::int32_t DisciplineLevel = 0;
    std::string Trigger;
    std::string Effect;
    FightEngineEffectCalculation EffectCalculation{};
    FightEngineEffectType EffectType{};
    double EffectValue = 0;
    double Duration = 0;
    std::int32_t Stacks = 0;
    std::string ReferencedFlag;
};

class DisciplineEffectGSI : public IntStaticGSI<StorageKeyType::DisciplineEffects, DisciplineEffectGRSI> {
public:
    // The first level at which cards of a discipline have an additional effect; 1 without any row.
    std::int32_t FirstLevelOf(std::int32_t discipline) const;
};

}
