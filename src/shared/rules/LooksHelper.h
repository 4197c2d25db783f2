#pragma once

#include "shared/rules/ManagerPerksHelper.h"

#include <cmath>

namespace tolvex::LooksHelper {

// The player's price for clothes, hair and tattoos, including the perk's discount.
inline std::int32_t CashPrice(std::int32_t usual, const PerkLevels& levels) {
    const float discount = ManagerPerksHelper::GetPerkLevelModifier(levels, ManagerPerks::perk_renowned_influencer3);
    return static_cast<std::int32_t>(std::floor(static_cast<float>(usual) * (1 - discount)));
}

}
