#pragma once

#include "base/core/Hooks.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

// False when it could not be shown.
HOOK(ShowLinkReward, partners, bool(const ItemIdCounts&));

}
