#pragma once

#include "base/core/DateTime.h"
#include "base/core/Delegate.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/DisciplineRarity.h"

namespace tolvex {

// Everything in the store has two prices.
enum class DisciplineStoreBuyCurrencyType : bool { First, Second };

// The store offers each player some cards for a few hours, then new ones; players can pay to refresh them at once.
// Callbacks run when the player owns the purchase.
class DisciplineStoreController {
public:
    // One second after the end of the window, when the server has new offers.
    static DateTime CurrentRefreshDate();
    // Whether the player's offers are from the previous window.
    static bool AreOffersOld();

    static ItemIdCounts GetStoreCardBuyCost(DisciplineStoreBuyCurrencyType type, DisciplineRarity rarity);
    static ItemIdCount GetRerollTokensPrice(DisciplineStoreBuyCurrencyType type);
    static ItemIdCount GetRefreshDisciplineStoreCost();
    static std::int32_t RerollTokensLeft();
    static std::int32_t RerollTokensPurchasesLimit();
    static std::int32_t RefreshesLeft();

    static void BuyDisciplineFromStore(std::int64_t cardId, DisciplineStoreBuyCurrencyType type,
                                       const Delegate<bool>& done);
    static void BuyRerollTokensFromStore(DisciplineStoreBuyCurrencyType type, const Delegate<bool>& done);
    static void RefreshDisciplineStore(const Delegate<bool>& done);
    static void GetAllDiscipline(const Delegate<bool>& done);
};

}
