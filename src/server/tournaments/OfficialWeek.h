#pragma once

#include "server/foundation/Player.h"
#include "server/tables/Tournament.h"

namespace tolvex::server {

struct Fighter;

// Registration is on Monday, fights are from Tuesday to Saturday at noon, and everything is deleted on the next Monday.
namespace OfficialWeek {

// Takes a ticket. The fighter gets a place among fighters of the same level, and so has an opponent at once.
const Tournament& Join(Player& player, const Fighter& fighter);

}

}
