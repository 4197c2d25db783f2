#pragma once

#include "client/seasons/TVTMatchup.h"

namespace tolvex {

// What the roster of a match opens with: who could fight, and in which weight class first.
struct RosterChoice {
    MatchupPointer matchup;
    std::uint8_t weightClass = 1;
};

}
