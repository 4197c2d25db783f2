#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// Groups that the game finds by their ids.
ENUMERATION(AssetGroupNameId, std::int32_t, FemaleHairs = 14, MaleHairs = 15, StandardHairs = 16, StandardBeard = 17,
            StandardPants = 18, StandardShirt = 19, StandardGloves = 20, MaleTattoos = 21, FemaleTattoos = 23);

}
