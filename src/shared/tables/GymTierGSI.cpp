/*
 * Describes the gym tier rows and lets a cohort override change the prestige that unlocks a tier.
 */
#include "shared/tables/GymTierGSI.h"

#include "shared/tables/CohortOverrideGSI.h"

namespace tolvex {

DESCRIBE(GymTierGRSI) {
    MEMBER(0, CashStashLimit);
    MEMBER(1, RecuitedFighterSkillPoints);
    MEMBER(2, RequiredPrestigeToUnlock);
    MEMBER(3, MaxRoster);
    MEMBER(4, MemberLimit);
    MEMBER(5, CashCollectionPerMemberPerMinute);
    MEMBER(6, DailyObjectivesCashMultiplier);
    MEMBER(7, DailyObjectivesPrestigeMultiplier);
    MEMBER(8, DailyFreeIAPCashMultiplier);
    MEMBER(9, DailyFreeIAPPrestigeMultiplier);
    MEMBER(10, GymResourceUnlockedItemId);
}
GRID(GymTierGSI);

void GymTierGRSI::Override(const CohortOverrideGRSI& change) {
    // The other members can't be overridden: a change that names MaxRoster, for example, passes
    // here without effect or error.
    if (change.Property == "RequiredPrestigeToUnlock") RequiredPrestigeToUnlock = change.IntValue();
}

}
