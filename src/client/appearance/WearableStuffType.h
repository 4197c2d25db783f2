#pragma once

#include "base/core/Enumeration.h"
#include "shared/enums/FightCategory.h"

#include <optional>

namespace tolvex {

// What winners of tournaments may wear.
ENUMERATION(WearableStuffType, std::int32_t, SmallBelt = 0, BigBelt = 1, GrandBelt = 2, Medal = 3, TvTBelt = 4);

// What a win in a tournament of such fights brings; nothing for most.
std::optional<WearableStuffType> GetWearableStuffType(FightCategory category);

}
