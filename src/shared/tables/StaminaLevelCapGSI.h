#pragma once

#include "base/core/DateTime.h"
#include "shared/data/GridKinds.h"

namespace tolvex {

// What gives a player's fighters more stamina.
struct StaminaBonuses {
    double VipMaxStamina = 0;
    double VipRegeneration = 0; // in percent
    double PerkMaxStamina = 0;
    double PerkRecovery = 0; // as a fraction
    double AdPerk = 1;       // a factor of the regeneration
    bool AreEventsUnlocked = false;
};

// How much stamina a fighter of a level has and regains.
struct StaminaLevelCapGRSI : GridRowStorageItem {
    DESCRIBED(StaminaLevelCapGRSI)

    std::int32_t FighterLevel = 0;
    std::int32_t MaxStamina = 0;
    float StaminaPerMinute = 0;

    void Override(const CohortOverrideGRSI& change);

    // The most that a fighter can rest to.
    double GetStaminaCap(const StaminaBonuses& bonuses) const;
    // What a fighter has now who had so much then. What is above the cap stays.
    double GetStaminaValue(double lastStaminaValue, DateTime recalculationDate, const StaminaBonuses& bonuses,
                           const Cohorts& cohorts) const;
    float GetStaminaPerMinute(const Cohorts& cohorts) const;

private:
    double EventFactor(const StaminaBonuses& bonuses) const;
};

class StaminaLevelCapGSI : public ByteStaticGSI<StorageKeyType::StaminaLevelCaps, StaminaLevelCapGRSI> {};

}
