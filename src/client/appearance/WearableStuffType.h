#pragma once

#include "base/core/Enumeration.h"
#include "shared/enums/FightCategory.h"

#include <optional>

namespace tolvex {

// Trophies that tournament winners can wear.
ENUMERATION(WearableStuffType, std::int32_t, SmallBelt = 0, BigBelt = 1, GrandBelt = 2, Medal = 3, TvTBelt = 4);

// The trophy for winning a tournament of this category; nothing for most.
std::optional<WearableStuffType> GetWearableStuffType(FightCategory category);

}
