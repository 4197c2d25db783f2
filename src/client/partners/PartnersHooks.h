#pragma once

#include "base/core/Hooks.h"

namespace tolvex {

HOOK(RefreshAdvertisingPerks, partners, void());
HOOK(ShowRewardedInterstitial, hub, bool()); // whether there was one

}
