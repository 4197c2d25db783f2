#pragma once

#include "server/foundation/Player.h"

namespace tolvex::server::SpecialQuests {

// Starts the quests about a single currency or skill. They are independent of all others, and pay their reward once,
// automatically.
void BeginNext(Player& player);

}
