#pragma once

#include "server/Player.h"

namespace tolvex::server {

struct Fighter;

// The names that players choose do not outlive their account. Other players still find its fighters and fights where they
// were, under names that the server invents.
namespace Anonymity {

// Call it while the fighters still belong to the player.
void Begin(Player& player);
// Gives the same name however often it is called.
void Rename(Fighter& fighter);

}

}
