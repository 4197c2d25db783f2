/*
 * Describes a purchase path step and turns its RewardsType number into a currency.
 */
#include "shared/tables/PurchasePathNodeGSI.h"

namespace tolvex {

DESCRIBE(PurchasePathNodeGRSI) {
    MEMBER(0, IapProductID);
    MEMBER(1, Index);
    MEMBER(2, Type);
    MEMBER(3, RewardsType);
    MEMBER(4, RewardsPercentage);
}
GRID(PurchasePathNodeGSI);

CurrencyType PurchasePathNodeGRSI::RewardsCurrency() const {
    const auto currency = static_cast<CurrencyType>(static_cast<std::int16_t>(RewardsType));
    // The cast accepts undefined numbers too, so the result is checked before it is returned.
    return Enumeration::IsDefined(currency) ? currency : CurrencyType::None;
}

}
