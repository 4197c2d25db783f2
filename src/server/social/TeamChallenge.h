#pragma once

#include "server/foundation/Player.h"

namespace tolvex {
struct FightRequest;
struct FightResponse;
}

namespace tolvex::server {

struct EventInstance;

// During the event, each team has a boss in every weight class. Damage by all members adds up. The boss returns in the
// next event, one stage stronger if it was beaten.
namespace TeamChallenge {

// Server-made managers fight once a day, each at their own hour.
bool ComesAt(std::int64_t seed, const EventInstance& event, std::int32_t time);

// Whether the player's team still has a boss for one of the player's fighters.
bool HasBossFor(Player& player);
void HoldFight(Player& player, const FightRequest& request, FightResponse& response);

// Pays former members for the bosses that they have fought. Call this before the team disappears.
void PayFormerMembers(Transaction& tx, std::int64_t team);

}

}
