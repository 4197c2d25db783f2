#pragma once

#include "base/core/Hooks.h"

namespace tolvex {

class Trackable;

// The link's notifications for the start-up code.
HOOK(CheckServerState, startup, void()); // after each response: ban, maintenance, version
HOOK(HandleConnectionLost, startup, void());
HOOK(HandleServerSilent, startup, void()); // the same, but no request was open
HOOK(HandleConnectionRestored, startup, void(bool resyncGameData));

// The page that the player sees. Neighbouring screens count as one page.
HOOK(OpenPage, screens, const Trackable*());

}
