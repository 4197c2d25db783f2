#pragma once

#include "server/Player.h"
#include "shared/rules/PlayerPerks.h"

namespace tolvex::server {

// Whatever his VIP level and what else he has improve.
PlayerPerks PerksOf(Player& player);

}
