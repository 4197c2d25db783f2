#pragma once

#include "base/core/OrderedMap.h"
#include "shared/data/ItemIdCount.h"

#include <cstdint>
#include <vector>

namespace tolvex::server {

// The campaign: each weight class has its own ladder of opponents.
struct CampaignState {
    OrderedMap<std::uint8_t, std::int32_t> Beaten;                  // by weight class, the highest stage won
    OrderedMap<std::uint8_t, std::vector<std::uint8_t>> Milestones; // claimed milestones
    std::int64_t LastWin = 0;                                       // a fight whose reward an advertisement can double
    ItemIdCounts LastReward;
    DESCRIBED(CampaignState)

    std::int32_t BeatenIn(std::uint8_t weightClass) const {
        const std::int32_t* stage = Beaten.Find(weightClass);
        return stage ? *stage : 0;
    }
};

}
