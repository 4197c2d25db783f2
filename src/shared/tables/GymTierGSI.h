#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

// The key is the tier.
struct GymTierGRSI : GridRowStorageItem {
    DESCRIBED(GymTierGRSI)

    std::int32_t CashStashLimit = 0;             // maximum amount of cash in the stash
    std::int16_t RecuitedFighterSkillPoints = 0; // skill points of a new recruit
    std::int32_t RequiredPrestigeToUnlock = 0;
    std::uint8_t MaxRoster = 0; // maximum number of fighters
    std::int16_t MemberLimit = 0;
    float CashCollectionPerMemberPerMinute = 0;
    float DailyObjectivesCashMultiplier = 0;     // also used for daily and monthly packages
    float DailyObjectivesPrestigeMultiplier = 0; // the same for prestige
    float DailyFreeIAPCashMultiplier = 0;        // for the free daily package
    float DailyFreeIAPPrestigeMultiplier = 0;    // the same for prestige
    std::vector<std::int32_t> GymResourceUnlockedItemId;

    void Override(const CohortOverrideGRSI& change);
};

class GymTierGSI : public ByteStaticGSI<StorageKeyType::GymTiers, GymTierGRSI> {};

}
