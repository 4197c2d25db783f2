#pragma once

#include "server/foundation/Player.h"
#include "server/tables/Tournament.h"

namespace tolvex::server {

struct Fighter;

// Tournaments of eight fighters with the same weight class and similar strength, which take a few minutes.
namespace FightClubs {

// Takes a ticket and adds the fighter to an open fight club, or to a new one.
const Tournament& Join(Player& player, const Fighter& fighter, bool forEvent);
// Pays the unclaimed prize of the fighter's last fight club, which the player doesn't see any more after this.
void Leave(Player& player, const Fighter& fighter);

}

}
