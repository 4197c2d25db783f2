#pragma once

#include "base/core/OrderedMap.h"
#include "server/Player.h"

#include <cstdint>
#include <string>
#include <vector>

namespace tolvex::server {

// What only a player himself knows of his account; the rest is his Manager.
struct AccountState {
    std::vector<std::uint8_t> ClientData; // the client's own notes: the step of the first lessons
    std::int64_t OnboardingCompletedTicks = 0;
    std::vector<std::string> GivenCohorts; // the player's groups in tests, as the server chose them
    std::vector<std::string> Cohorts;      // the same, but for the tests in which their device has put them into a group
    std::vector<std::int32_t> Unlocks;                 // features
    OrderedMap<std::int32_t, std::int32_t> UnlockedAt; // of those that he did not begin with
    DESCRIBED(AccountState)
};

namespace Features {

void Unlock(Player& player, std::int32_t feature);
void Lock(Player& player, std::int32_t feature); // what he had for a time
bool Has(Player& player, std::int32_t feature);

}

}
