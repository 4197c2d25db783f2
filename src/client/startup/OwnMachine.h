#pragma once

#include "base/engine/Routine.h"

#include <string>

// Problems on the player's own machine, where the game stores its files and runs its server.
namespace tolvex::OwnMachine {

// Ends when the game can start: its folder is writable and its server is ready. Until then it shows the player the
// problem and lets them try again.
Routine WaitUntilReady();

// A paragraph that tells players how to move their gyms to another device. Empty if another server has the gyms.
std::string HowToMove();

}
