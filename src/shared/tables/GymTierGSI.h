#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

// The key is the tier.
struct GymTierGRSI : GridRowStorageItem {
    DESCRIBED(GymTierGRSI)

    std::int32_t CashStashLimit = 0;             // most cash in the stash
    std::int16_t RecuitedFighterSkillPoints = 0; // of a new recruit
    std::int32_t RequiredPrestigeToUnlock = 0;
    std::uint8_t MaxRoster = 0; // fighters
    std::int16_t MemberLimit = 0;
    float CashCollectionPerMemberPerMinute = 0;
    float DailyObjectivesCashMultiplier = 0;     // also of daily and monthly packages
    float DailyObjectivesPrestigeMultiplier = 0; // likewise
    float DailyFreeIAPCashMultiplier = 0;        // of the free daily package
    float DailyFreeIAPPrestigeMultiplier = 0;    // likewise
    std::vector<std::int32_t> GymResourceUnlockedItemId;

    void Override(const CohortOverrideGRSI& change);
};

class GymTierGSI : public ByteStaticGSI<StorageKeyType::GymTiers, GymTierGRSI> {};

}
