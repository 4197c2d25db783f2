#pragma once

#include "server/Player.h"

namespace tolvex {
struct FightRequest;
struct FightResponse;
}

namespace tolvex::server {

struct EventInstance;

// While its event is on, each team has a boss in every weight class. What its members take from him stays taken. He comes
// back with the next event, a stage stronger when he was beaten.
namespace TeamChallenge {

// Whom the server makes up comes once a day, at an hour of his own.
bool ComesAt(std::int64_t seed, const EventInstance& event, std::int32_t time);

void HoldFight(Player& player, const FightRequest& request, FightResponse& response);

}

}
