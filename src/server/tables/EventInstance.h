#pragma once

#include "base/core/Describe.h"
#include "base/core/OrderedMap.h"
#include "shared/data/ItemIdCount.h"

#include <cstdint>
#include <string>
#include <vector>

namespace tolvex::server {

class Table;

// One run of a game event.
struct EventInstance {
    std::int64_t Id = 0;
    std::int32_t EventId = 0; // the key of the event
    std::int32_t Number = 0;  // the number of earlier runs
    std::int32_t Starts = 0;  // in seconds since 2000
    std::int32_t Ends = 0;
    bool IsOver = false;

    DESCRIBED(EventInstance)
    static const Table& Rows();
};

// A manager's progress in one run.
struct EventParticipant {
    std::int64_t Id = 0;
    std::int64_t InstanceId = 0;
    std::int64_t UserId = 0;
    double Score = 0;
    std::string Partition;  // the manager's set of milestones; fixed at their first points
    std::int32_t Board = 0; // the manager's leaderboard, whose size the event limits; or their team
    std::vector<std::int32_t> Claimed;
    std::vector<std::int32_t> ClaimedPremium;
    // By task: the count in the current period, and the start of that period.
    OrderedMap<std::int32_t, std::int32_t> Counts;
    OrderedMap<std::int32_t, std::int32_t> Periods;
    OrderedMap<std::int32_t, ItemIdCounts> StageRewards; // not claimed yet

    DESCRIBED(EventParticipant)
    static const Table& Rows();
};

}
