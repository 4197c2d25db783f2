#pragma once

#include "base/core/Enumeration.h"
#include "client/seasons/SeasonStanding.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

// Unclaimable: it will be his later.
ENUMERATION(TVTRewardState, std::int32_t, Hidden = 0, Unqualified = 1, NotReady = 2, Unclaimable = 3, Claimable = 4,
            Claimed = 5);

// What the season brings a member of the team now, or will bring him if it goes on like this. Each team earns for its division
// after the qualification, and the best ones for their place when the tournament is over.
struct SeasonReward {
    TVTRewardState state = TVTRewardState::Hidden;
    ItemIdCounts items;
    bool isOfTournament = false;
    std::int32_t stage = -1; // under which it waits

    static SeasonReward Of(const SeasonStanding& standing);

    friend bool operator==(const SeasonReward&, const SeasonReward&) = default;
};

}
