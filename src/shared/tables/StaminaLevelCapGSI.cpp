/*
 * Describes the stamina limits per level and calculates a fighter's current stamina on demand from
 * an earlier value and its date. The cap and the recovery rate share one event factor, and the
 * rate also depends on cohorts, configuration and bonuses.
 */
#include "shared/tables/StaminaLevelCapGSI.h"

#include "base/core/CustomDate.h"
#include "base/core/Numbers.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/tables/CohortOverrideGSI.h"

namespace tolvex {

DESCRIBE(StaminaLevelCapGRSI) {
    MEMBER(0, FighterLevel);
    MEMBER(1, MaxStamina);
    MEMBER(2, StaminaPerMinute);
}
GRID(StaminaLevelCapGSI);

// Only the recovery rate can be overridden; changes to other columns are ignored.
void StaminaLevelCapGRSI::Override(const CohortOverrideGRSI& change) {
    if (change.Property == "StaminaPerMinute") StaminaPerMinute = change.FloatValue();
}

float StaminaLevelCapGRSI::GetStaminaPerMinute(const Cohorts& cohorts) const {
    return static_cast<float>(GetGrid<CohortOverrideGSI>()->GetValue(
        cohorts, StaminaLevelCapGSI::Table, std::to_string(InnerKey()), StaminaPerMinute, "StaminaPerMinute"));
}

double StaminaLevelCapGRSI::EventFactor(const StaminaBonuses& bonuses) const {
    return Numbers::ToInt32(FighterSkillHelper::GetStaminaMultiplier(bonuses.AreEventsUnlocked));
}

// Events multiply only the base, not the bonuses: with a factor of 2, a maximum of 100 and bonuses
// of 20 and 10, the cap is 230.
double StaminaLevelCapGRSI::GetStaminaCap(const StaminaBonuses& bonuses) const {
    return EventFactor(bonuses) * MaxStamina + bonuses.VipMaxStamina + bonuses.PerkMaxStamina;
}

double StaminaLevelCapGRSI::GetStaminaValue(double lastStaminaValue, DateTime recalculationDate,
                                            const StaminaBonuses& bonuses, const Cohorts& cohorts) const {
    const double cap = GetStaminaCap(bonuses);
    // Without this, the minimum at the end would cut stamina above the cap down to it.
    if (lastStaminaValue >= cap) return lastStaminaValue;

    // A date in the future counts as no time passed, so it can't reduce the stamina.
    const double minutes = std::max((CustomDate::ServerNow() - recalculationDate).TotalMinutes(), 0.0);
    // The bonuses in the brackets are added, not multiplied: an event factor of 1, a perk of 0.5
    // and a VIP bonus of 50 percent double the rate.
    const double perMinute = (EventFactor(bonuses) + bonuses.PerkRecovery + bonuses.VipRegeneration / 100) *
                             GetStaminaPerMinute(cohorts) * ConfigHelper::Get(ConfigTypes::stamina_regen_multiplier) *
                             bonuses.AdPerk;
    return std::min(cap, perMinute * minutes + lastStaminaValue);
}

}
