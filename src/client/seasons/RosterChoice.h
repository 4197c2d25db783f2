#pragma once

#include "client/seasons/TVTMatchup.h"

namespace tolvex {

// What the roster screen of a match opens with: the match, and the weight class to show first.
struct RosterChoice {
    MatchupPointer matchup;
    std::uint8_t weightClass = 1;
};

}
