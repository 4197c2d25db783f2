#include "shared/tables/GymTierGSI.h"

#include "shared/tables/CohortOverrideGSI.h"

namespace tolvex {

DESCRIBE(GymTierGRSI) {
    d.Member(0, "CashStashLimit", &GymTierGRSI::CashStashLimit)
        .Member(1, "RecuitedFighterSkillPoints", &GymTierGRSI::RecuitedFighterSkillPoints)
        .Member(2, "RequiredPrestigeToUnlock", &GymTierGRSI::RequiredPrestigeToUnlock)
        .Member(3, "MaxRoster", &GymTierGRSI::MaxRoster)
        .Member(4, "MemberLimit", &GymTierGRSI::MemberLimit)
        .Member(5, "CashCollectionPerMemberPerMinute", &GymTierGRSI::CashCollectionPerMemberPerMinute)
        .Member(6, "DailyObjectivesCashMultiplier", &GymTierGRSI::DailyObjectivesCashMultiplier)
        .Member(7, "DailyObjectivesPrestigeMultiplier", &GymTierGRSI::DailyObjectivesPrestigeMultiplier)
        .Member(8, "DailyFreeIAPCashMultiplier", &GymTierGRSI::DailyFreeIAPCashMultiplier)
        .Member(9, "DailyFreeIAPPrestigeMultiplier", &GymTierGRSI::DailyFreeIAPPrestigeMultiplier)
        .Member(10, "GymResourceUnlockedItemId", &GymTierGRSI::GymResourceUnlockedItemId);
}
GRID(GymTierGSI);

void GymTierGRSI::Override(const CohortOverrideGRSI& change) {
    if (change.Property == "RequiredPrestigeToUnlock") RequiredPrestigeToUnlock = change.IntValue();
}

}
