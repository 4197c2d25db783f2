#pragma once

#include "base/engine/Routine.h"

// What only goes wrong on the player's own machine, where the game keeps its files and brings its server along.
namespace tolvex::OwnMachine {

// Ends when the game can begin: it may write to its folder, and its server is ready. Until then the player hears what is
// in the way, and can try again when he has put it right.
Routine WaitUntilReady();

}
