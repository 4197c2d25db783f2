#pragma once

#include "base/core/Hooks.h"

namespace tolvex {

HOOK(RefreshAdvertisingPerks, partners, void());
HOOK(ShowRewardedInterstitial, partners, bool()); // whether there was one

// Whoever comes back to the hub may be asked something.
HOOK(CheckUnreadMessages, partners, void());

}
