#pragma once

#include "base/core/Hooks.h"

namespace tolvex {

// The next time that the player comes to the hub, he sees his chapter again.
HOOK(ReturnToJourney, hub, void());

}
