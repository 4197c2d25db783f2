#pragma once

#include "server/Player.h"

namespace tolvex::server::SpecialQuests {

// Quests about a single currency or skill. They run beside all others, and pay by themselves, once.
void BeginNext(Player& player);

}
