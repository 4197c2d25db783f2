#pragma once

#include "client/seasons/TVTMatchup.h"

namespace tolvex {

// The subject of the roster screen: a match, and the weight class to show first.
struct RosterChoice {
    MatchupPointer matchup;
    std::uint8_t weightClass = 1;
};

}
