#pragma once

#include "shared/messages/FighterProgress.h"
#include "shared/messages/FighterRecords.h"

namespace tolvex::server {

class Table;

// A fighter of a manager, or one without an owner (`UserId`): an opponent of the ladder, of the story, of a team. What
// everybody may see is the record that he derives from; what stands here belongs to his manager and to the fights.
struct Fighter : FighterSimpleDTO {
    // These and his statistics of tournaments follow from the rest of him, and are worked out when he is written.
    std::uint8_t WeightClass = 0;
    std::uint8_t Level = 0;
    double Rating = 0;
    std::int32_t RestsUntil = 0;
    // Of those whom the server made up, see Growth.h: from what he is worked out, when his manager began, and until when
    // the rest of him tells what he has become.
    std::int64_t Seed = 0;
    std::int32_t Since = 0;
    std::int32_t GrownUntil = 0;
    OrderedMap<std::uint8_t, std::int32_t> Skills;                             // points by skill
    OrderedMap<std::int32_t, std::int32_t> Abilities;                          // levels by mental ability
    std::int32_t SavedOnAbilities = 0; // by the prices of events
    OrderedMap<std::string, OrderedMap<std::uint8_t, std::uint8_t>> GamePlans; // by name: tactics and their points
    std::vector<FighterMoveStatisticDTO> MoveStatistics;
    std::vector<FighterTournamentTierStatisticDTO> TournamentStatistics;

    std::string FullName() const; // empty without their record

    DESCRIBED(Fighter)
    static const Table& Rows();
};

}
