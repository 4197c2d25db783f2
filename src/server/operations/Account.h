#pragma once

#include "base/core/Describe.h"

#include <cstdint>
#include <string>
#include <vector>

namespace tolvex::server {

// What only a player himself knows of his account; the rest is his Manager.
struct AccountState {
    std::vector<std::uint8_t> ClientData; // the client's own notes: the step of the first lessons
    std::int64_t OnboardingCompletedTicks = 0;
    std::vector<std::string> Cohorts;
    std::vector<std::int32_t> Unlocks; // features
    DESCRIBED(AccountState)
};

}
