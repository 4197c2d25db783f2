#pragma once

#include "base/core/Hooks.h"

namespace tolvex {

// What the link tells the loading of the game.
HOOK(CheckServerState, void()); // after each answer: ban, maintenance, version
HOOK(HandleConnectionLost, void());
HOOK(HandleConnectionRestored, void(bool resyncGameData));

}
