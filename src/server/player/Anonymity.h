#pragma once

#include "server/foundation/Player.h"

namespace tolvex::server {

struct Fighter;

// Removes the names that a player chose when their account is deleted. Other players still find the fighters and
// fights, with generated names.
namespace Anonymity {

// Call this while the fighters still belong to the player.
void Begin(Player& player);
// Gives a fighter another name from the same country. It is always the same one.
void Rename(Fighter& fighter);

}

}
