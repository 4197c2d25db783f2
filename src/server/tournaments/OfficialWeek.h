#pragma once

#include "server/Player.h"
#include "server/tables/Tournament.h"

namespace tolvex::server {

struct Fighter;

// On Monday fighters are entered, from Tuesday to Saturday they fight at noon, and on the next Monday all is forgotten.
namespace OfficialWeek {

// Takes the ticket. He gets a corner among fighters of his level, and so has an opponent from this moment on.
const Tournament& Join(Player& player, const Fighter& fighter);

}

}
