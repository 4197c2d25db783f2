#pragma once

#include "base/core/DateTime.h"
#include "shared/data/GridKinds.h"

namespace tolvex {

// The player's stamina bonuses.
struct StaminaBonuses {
    double VipMaxStamina = 0;
    double VipRegeneration = 0; // in percent
    double PerkMaxStamina = 0;
    double PerkRecovery = 0; // as a fraction
    double AdPerk = 1;       // factor for the regeneration
    bool AreEventsUnlocked = false;
};

// The maximum stamina of a fighter at a level, and how fast it recovers.
struct StaminaLevelCapGRSI : GridRowStorageItem {
    DESCRIBED(StaminaLevelCapGRSI)

    std::int32_t FighterLevel = 0;
    std::int32_t MaxStamina = 0;
    float StaminaPerMinute = 0;

    void Override(const CohortOverrideGRSI& change);

    // The maximum stamina that a fighter can recover to.
    double GetStaminaCap(const StaminaBonuses& bonuses) const;
    // The fighter's current stamina, calculated from an earlier value. Values above the cap are kept.
    double GetStaminaValue(double lastStaminaValue, DateTime recalculationDate, const StaminaBonuses& bonuses,
                           const Cohorts& cohorts) const;
    float GetStaminaPerMinute(const Cohorts& cohorts) const;

private:
    double EventFactor(const StaminaBonuses& bonuses) const;
};

class StaminaLevelCapGSI : public ByteStaticGSI<StorageKeyType::StaminaLevelCaps, StaminaLevelCapGRSI> {};

}
