#pragma once

#include "server/foundation/Player.h"
#include "shared/rules/PlayerPerks.h"

namespace tolvex::server {

// All values that the player's VIP level and other perks improve.
PlayerPerks PerksOf(Player& player);

// Sends today's chest, once on each day on which the player is in the game.
void SendVipChest(Player& player);

}
