#pragma once

#include "base/core/Enumeration.h"
#include "client/seasons/SeasonStanding.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

// Unclaimable: the player can claim it later.
ENUMERATION(TVTRewardState, std::int32_t, Hidden = 0, Unqualified = 1, NotReady = 2, Unclaimable = 3, Claimable = 4,
            Claimed = 5);

// The reward that a team member gets for the season, or will get if the standing stays the same. Each team earns a
// reward for its division after the qualification, and the best teams earn one for their place after the tournament.
struct SeasonReward {
    TVTRewardState state = TVTRewardState::Hidden;
    ItemIdCounts items;
    bool isOfTournament = false;
    std::int32_t stage = -1; // the stage that holds this reward

    static SeasonReward Of(const SeasonStanding& standing);

    friend bool operator==(const SeasonReward&, const SeasonReward&) = default;
};

}
