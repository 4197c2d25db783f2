#pragma once

#include "base/core/Describe.h"
#include "base/core/OrderedMap.h"

#include <cstdint>
#include <vector>

namespace tolvex::server {

class Table;

// The boss of a weight class as one team knows him.
struct TeamBoss {
    std::int64_t Id = 0;
    std::int64_t TeamId = 0;
    std::uint8_t WeightClass = 0;
    std::int64_t InstanceId = 0; // the event for which all else counts
    std::int32_t Stage = 1;
    OrderedMap<std::int64_t, double> Damage; // by manager
    std::vector<std::int64_t> Rewarded;      // managers

    DESCRIBED(TeamBoss)
    static const Table& Rows();
};

}
