#pragma once

#include "base/core/OrderedMap.h"
#include "server/foundation/Player.h"
#include "shared/enums/CustomErrorCode.h"
#include "shared/enums/Unlocks.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace tolvex::server {

// The private part of an account; the public part is in Manager.
struct AccountState {
    std::vector<std::uint8_t> ClientData; // the client's own data: the step of the tutorial
    std::int64_t OnboardingCompletedTicks = 0;
    std::vector<std::string> GivenCohorts;             // the player's test groups, as chosen by the server
    std::vector<std::string> Cohorts;                  // the same, but with the groups that the player's device chose
    std::vector<std::int32_t> Unlocks;                 // features
    OrderedMap<std::int32_t, std::int32_t> UnlockedAt; // for features that the player didn't start with
    DESCRIBED(AccountState)

    // Whether the player is in any group of this test.
    bool IsInTest(std::string_view test) const;
};

namespace Accounts {

// Fills a new account. The login "veteran" starts with a long career, "captain" also leads a team, and all others start
// with an empty gym, unless the server's settings skip the tutorial. See GameServer::GivesCareers.
void Begin(Player& player);
// Unlocks only the features that the player began with.
void UnlockFirst(Player& player);
// The name of the texts that the player reads.
std::string LanguageOf(Transaction& tx, std::int64_t player);
void SetLanguage(Player& player, const std::string& language);
// Deletes everything of a player. If they log in again, they begin anew.
void End(Player& player);

}

namespace Features {

void Unlock(Player& player, std::int32_t feature);
void Lock(Player& player, Unlocks feature); // for features that were unlocked for a limited time
bool Has(Player& player, Unlocks feature);
// Refuses a request for a feature that the player hasn't unlocked. The game hides these, but another client may not.
void Require(Player& player, Unlocks feature, CustomErrorCode refusal);

}

}
