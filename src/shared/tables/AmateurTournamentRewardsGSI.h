/*
 * Holds the items and skill points that belong to a fighter level and a position in an amateur
 * tournament.
 */
#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

struct AmateurTournamentRewardsGRSI : GridRowStorageItem {
    DESCRIBED(AmateurTournamentRewardsGRSI)

    std::int32_t FighterLevel = 0;
    std::int32_t Position = 0;
    ItemIdCounts Rewards;
    std::int32_t SkillPoints = 0;

    /* Returns a new list and leaves Rewards unchanged. */
    ItemIdCounts GetScaledRewards(const Cohorts& cohorts) const;
};

class AmateurTournamentRewardsGSI
    : public ShortStaticGSI<StorageKeyType::AmateurTournamentRewards, AmateurTournamentRewardsGRSI> {};

}
