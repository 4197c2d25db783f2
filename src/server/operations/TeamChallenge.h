#pragma once

#include "server/Player.h"

namespace tolvex {
struct FightRequest;
struct FightResponse;
}

namespace tolvex::server {

// While its event is on, each team has a boss in every weight class. What its members take from him stays taken. He comes
// back with the next event, a stage stronger when he was beaten.
namespace TeamChallenge {

void HoldFight(Player& player, const FightRequest& request, FightResponse& response);

}

}
