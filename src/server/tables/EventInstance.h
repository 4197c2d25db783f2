#pragma once

#include "base/core/Describe.h"
#include "base/core/OrderedMap.h"
#include "shared/data/ItemIdCount.h"

#include <cstdint>
#include <string>
#include <vector>

namespace tolvex::server {

class Table;

// One time that a game event takes place.
struct EventInstance {
    std::int64_t Id = 0;
    std::int32_t EventId = 0; // the row of the event
    std::int32_t Number = 0;  // how often it has taken place before
    std::int32_t Starts = 0;  // in seconds since 2000
    std::int32_t Ends = 0;
    bool IsOver = false;

    DESCRIBED(EventInstance)
    static const Table& Rows();
};

// What a manager has done in one.
struct EventParticipant {
    std::int64_t Id = 0;
    std::int64_t InstanceId = 0;
    std::int64_t UserId = 0;
    double Score = 0;
    std::string Partition; // the milestones that are his; fixed when he first scores
    std::int32_t Board =
        0; // the ranking that he stands in: none is longer than its event allows; or the team that he is for
    std::vector<std::int32_t> Claimed;
    std::vector<std::int32_t> ClaimedPremium;
    // By task: how often he has done it in its present period, and when that began.
    OrderedMap<std::int32_t, std::int32_t> Counts;
    OrderedMap<std::int32_t, std::int32_t> Periods;
    OrderedMap<std::int32_t, ItemIdCounts> StageRewards; // that wait for him

    DESCRIBED(EventParticipant)
    static const Table& Rows();
};

}
