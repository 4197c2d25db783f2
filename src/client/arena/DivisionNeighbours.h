#pragma once

#include "base/core/Describe.h"
#include "base/core/Enumeration.h"
#include "client/fighters/FighterInfo.h"

#include <string>
#include <vector>

namespace tolvex {

// The kind of an entry; for equal points, the higher value comes first.
ENUMERATION(FighterInRandomRankList, std::int32_t, None = -1, RandomFighter = 0, GymFighter = 1, OwnedFighter = 2);

struct FighterRankDivisionData {
    std::string FirstName;
    std::string LastName;
    std::int32_t Rank = 0; // starts at 1
    std::int32_t Points = 0;
    std::int64_t ID = 0; // 0 for generated fighters
    FighterInRandomRankList FighterInRankList = FighterInRandomRankList::None;

    DESCRIBED(FighterRankDivisionData)
};

// Shows the progress within a division as a ranking of generated fighters, which are saved, and the player's own.
namespace DivisionNeighbours {

using List = std::vector<FighterRankDivisionData>;

// For a fighter below the highest division, with the points from before the last fight.
List GetRandomFightersRanking(const FighterInfo& ownedFighter);
// Sorted by points. The player's fighter is never first: another one is always ahead.
List UpdateDivisionRanks(List fighters, std::int32_t startingRank);

}

}
