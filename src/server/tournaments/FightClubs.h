#pragma once

#include "server/Player.h"
#include "server/tables/Tournament.h"

namespace tolvex::server {

struct Fighter;

// Eight of one weight class and like strength, who fight it out within minutes.
namespace FightClubs {

// Takes the ticket, and the fighter goes to a club that waits for others, or to a new one.
const Tournament& Join(Player& player, const Fighter& fighter, bool forEvent);

}

}
