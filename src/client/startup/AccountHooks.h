#pragma once

#include "base/core/Hooks.h"

namespace tolvex {

// Another device has deleted or replaced the account whose gym is open. Starts the game again with the login's new one.
HOOK(LeaveLostAccount, settings, void());

}
