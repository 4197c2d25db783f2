#pragma once

namespace tolvex {

// The busy gym that a new player sees in the tutorial. Nothing in it belongs to the player, and the server doesn't know
// it.
namespace TutorialGym {

void Furnish();
// Restores the player's own gym.
void Leave();

}

}
