/*
 * Declares the stateless lookup from a currency type to its rarity tier.
 */
#pragma once

#include "client/widgets/RewardRarity.h"
#include "shared/enums/CurrencyType.h"

namespace tolvex {

// How precious rewards look.
class RewardUIHelper {
public:
    static RewardRarity GetRarityForCurrency(CurrencyType currency);
};

}
