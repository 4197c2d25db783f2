#pragma once

#include "base/core/OrderedMap.h"
#include "shared/data/ItemIdCount.h"

#include <cstdint>
#include <vector>

namespace tolvex::server {

// The ladder of opponents, which each weight class climbs alone.
struct CampaignState {
    OrderedMap<std::uint8_t, std::int32_t> Beaten;                  // by weight class, the highest stage that was won
    OrderedMap<std::uint8_t, std::vector<std::uint8_t>> Milestones; // those whose reward was taken
    std::int64_t LastWin = 0;                                       // a fight whose reward an advertisement can double
    ItemIdCounts LastReward;
    DESCRIBED(CampaignState)

    std::int32_t BeatenIn(std::uint8_t weightClass) const {
        const std::int32_t* stage = Beaten.Find(weightClass);
        return stage ? *stage : 0;
    }
};

}
