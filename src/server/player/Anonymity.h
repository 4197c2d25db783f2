#pragma once

#include "server/foundation/Player.h"

namespace tolvex::server {

struct Fighter;

// Removes the names that a player chose when their account is deleted. Other players still find the fighters and
// fights, with generated names.
namespace Anonymity {

// Call this while the fighters still belong to the player.
void Begin(Player& player);
// Always gives a fighter the same name.
void Rename(Fighter& fighter);

}

}
