#pragma once

#include "client/fighters/FighterInfo.h"

namespace tolvex {

// A fighter's wins as they were before a fight, for the screens that show what it changed.
struct UnspoiledStats {
    explicit UnspoiledStats(const FighterInfo& fighter)
        : KOTKOWins(fighter.fighterSimpleDTO()->KoTkoWins()),
          SubmissionWins(fighter.fighterSimpleDTO()->SubmissionWins()),
          PointsWins(fighter.fighterSimpleDTO()->PointsWins()) {}

    std::int32_t KOTKOWins;
    std::int32_t SubmissionWins;
    std::int32_t PointsWins;
};

}
