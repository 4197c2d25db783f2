/*
 * Defines talent effects as plain data, in a table with integer keys separate from the talents
 * themselves.
 */
#pragma once

#include "shared/data/GridKinds.h"
#include "shared/enums/FightEngineEffectCalculation.h"
#include "shared/enums/FightEngineEffectType.h"

namespace tolvex {

// The effect of a talent in a fight.
struct TalentV2EffectGRSI : GridRowStorageItem {
    DESCRIBED(TalentV2EffectGRSI)

    std::string LocKey;
    // Stored in the effect, so several effects can name the same talent.
    std::int32_t TalentId = 0;
    std::string Trigger;
    std::string Effect;
    // An enum like EffectType, whereas Trigger and Effect are free text that the compiler can't
    // check.
    FightEngineEffectCalculation EffectCalculation{};
    FightEngineEffectType EffectType{};
    double EffectValue = 0;
    double Duration = 0;
    std::int32_t Stacks = 0;
    std::string ReferencedFlag;

    std::string Name() const { return Localise(LocKey, "Name"); }
};

class TalentV2EffectGSI : public IntStaticGSI<StorageKeyType::TalentV2Effects, TalentV2EffectGRSI> {};

}
