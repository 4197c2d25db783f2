#pragma once

#include "shared/rules/ManagerPerksHelper.h"

#include <cmath>

namespace tolvex::LooksHelper {

// What a player pays for clothes, hair and tattoos that cost others so much cash.
inline std::int32_t CashPrice(std::int32_t usual, const PerkLevels& levels) {
    const float discount = ManagerPerksHelper::GetPerkLevelModifier(levels, ManagerPerks::perk_renowned_influencer3);
    return static_cast<std::int32_t>(std::floor(static_cast<float>(usual) * (1 - discount)));
}

}
