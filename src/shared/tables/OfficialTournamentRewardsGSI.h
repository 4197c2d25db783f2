/*
 * Defines what a fighter level and position earn in an official tournament. Rewards can be scaled
 * for cohorts, while SkillPoints are turned separately into an item count.
 */
#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

struct OfficialTournamentRewardsGRSI : GridRowStorageItem {
    DESCRIBED(OfficialTournamentRewardsGRSI)

    std::int32_t FighterLevel = 0;
    std::int32_t Position = 0;
    ItemIdCounts Rewards;
    std::int32_t SkillPoints = 0;

    ItemIdCounts GetScaledRewards(const Cohorts& cohorts) const;
};

class OfficialTournamentRewardsGSI
    : public ShortStaticGSI<StorageKeyType::OfficialTournamentRewards, OfficialTournamentRewardsGRSI> {};

namespace OfficialTournamentRewardsGSIExt {

// The fighter's own reward in skill points.
inline ItemIdCount GetFighterReward(const OfficialTournamentRewardsGRSI& row) {
    // The points are passed on as stored, without cohort scaling.
    return {CurrencyType::SkillpointTokens, row.SkillPoints};
}

}

}
