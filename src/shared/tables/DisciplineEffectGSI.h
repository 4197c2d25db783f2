#pragma once

#include "shared/data/GridKinds.h"
#include "shared/enums/FightEngineEffectCalculation.h"
#include "shared/enums/FightEngineEffectType.h"

namespace tolvex {

// What a card does in a fight at one of its levels.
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
    // From which level on cards of a discipline do more than their stats say; 1 without any row.
    std::int32_t FirstLevelOf(std::int32_t discipline) const;
};

}
