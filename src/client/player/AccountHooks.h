#pragma once

#include "base/core/Hooks.h"

namespace tolvex {

// Another device has deleted or replaced the account whose gym is open. Closes all pages before they miss its data, and
// then starts the game with the login's new account. False if there are none, for example behind the splash screen.
HOOK(LeaveLostAccount, settings, bool());

}
