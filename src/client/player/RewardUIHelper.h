#pragma once

#include "base/engine/Math.h"
#include "client/player/RewardRarity.h"
#include "shared/enums/CurrencyType.h"

namespace tolvex {

// The rarity of rewards and its colours.
class RewardUIHelper {
public:
    static RewardRarity GetRarityForCurrency(CurrencyType currency);
    static RewardRarity GetRarityForCosmetics() { return RewardRarity::Epic; }

    static Color GetBackgroundEdgeColor(RewardRarity rarity);

    // Whether items are counted one by one, such as keys, and not as a sum, such as cash.
    static bool IsConsideredIndividualItem(CurrencyType currency);
};

}
