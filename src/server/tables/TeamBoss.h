#pragma once

#include "base/core/Describe.h"
#include "base/core/OrderedMap.h"

#include <cstdint>
#include <vector>

namespace tolvex::server {

class Table;

// A team's boss in one weight class.
struct TeamBoss {
    std::int64_t Id = 0;
    std::int64_t TeamId = 0;
    std::uint8_t WeightClass = 0;
    std::int64_t InstanceId = 0; // the event to which the other members belong
    std::int32_t Stage = 1;
    OrderedMap<std::int64_t, double> Damage; // by manager
    std::int32_t BeatenAt = 0;
    std::vector<std::int64_t> Rewarded; // managers who have received their reward

    DESCRIBED(TeamBoss)
    static const Table& Rows();
};

}
