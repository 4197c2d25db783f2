#pragma once

#include "base/core/Describe.h"
#include "base/core/Enumeration.h"
#include "client/fighters/FighterInfo.h"

#include <string>
#include <vector>

namespace tolvex {

// Who an entry is; of equals the higher one stands first.
ENUMERATION(FighterInRandomRankList, std::int32_t, None = -1, RandomFighter = 0, GymFighter = 1, OwnedFighter = 2);

struct FighterRankDivisionData {
    std::string FirstName;
    std::string LastName;
    std::int32_t Rank = 0; // from 1 on
    std::int32_t Points = 0;
    std::int64_t ID = 0; // 0 for invented people
    FighterInRandomRankList FighterInRankList = FighterInRandomRankList::None;

    DESCRIBED(FighterRankDivisionData)
};

// The way up within a division, told as a list of people: invented ones, who are remembered, and the player's own.
namespace DivisionNeighbours {

using List = std::vector<FighterRankDivisionData>;

// For a fighter below the highest division, with the points that he had before his last fight.
List GetRandomFightersRanking(const FighterInfo& ownedFighter);
// By points. The player's fighter never stands first: somebody is always ahead.
List UpdateDivisionRanks(List fighters, std::int32_t startingRank);

}

}
