/*
 * Declares the grid of tournament presets with their format, entry minimums and fee. Tier and
 * category are plain integers here, not enum values. The numbers start at 0 and the fee starts
 * empty until data fills them.
 */
#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

// A tournament that players can enter.
struct TournamentPresetsGRSI : GridRowStorageItem {
    DESCRIBED(TournamentPresetsGRSI)

    std::int32_t TournamentTier = 0; // a TournamentTierType
    std::int32_t FightCategory = 0;  // a FightCategory
    std::int32_t Participants = 0;
    std::int32_t WeightClass = 0;
    std::int32_t MinimumSkillLevel = 0;
    std::int32_t MinimumPrestige = 0;
    std::int32_t MinimumCash = 0;
    std::int32_t MinimumCredits = 0;
    std::int32_t MinimumRating = 0;
    ItemIdCounts Fee;
};

class TournamentPresetsGSI : public ShortStaticGSI<StorageKeyType::TournamentPresets, TournamentPresetsGRSI> {};

}
