#pragma once

#include "shared/data/ItemIdCount.h"

namespace tolvex {

bool ShowLinkReward(const ItemIdCounts& items); // false when it could not be shown

}
