#pragma once

#include "base/core/Hooks.h"

namespace tolvex {

// What the link tells the loading of the game.
HOOK(CheckServerState, startup, void()); // after each answer: ban, maintenance, version
HOOK(HandleConnectionLost, startup, void());
HOOK(HandleServerSilent, startup, void()); // the same, but nobody has asked for anything
HOOK(HandleConnectionRestored, startup, void(bool resyncGameData));

}
