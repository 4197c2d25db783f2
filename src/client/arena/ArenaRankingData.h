#pragma once

#include "base/core/Enumeration.h"

#include <cstdint>
#include <string>

namespace tolvex {

ENUMERATION(RankChangeStatus, std::int32_t, None = 0, Promoted = 1, Demoted = 2, Same = 3);

// A row of a group's standings.
struct ArenaRankingData {
    std::int64_t FighterID = 0;
    std::string FighterName;
    std::int32_t FighterRank = 0; // starts at 1
    std::int32_t FighterScore = 0;
    bool IsMyFighter = false;
    bool IsNextOpponent = false;
    bool AlreadyFacedOpponent = false;
    RankChangeStatus RankingZone{}; // the result on Monday if the rank stays the same
};

}
