#include "shared/tables/PurchasePathNodeGSI.h"

namespace tolvex {

DESCRIBE(PurchasePathNodeGRSI) {
    d.Member(0, "IapProductID", &PurchasePathNodeGRSI::IapProductID)
        .Member(1, "Index", &PurchasePathNodeGRSI::Index)
        .Member(2, "Type", &PurchasePathNodeGRSI::Type)
        .Member(3, "RewardsType", &PurchasePathNodeGRSI::RewardsType)
        .Member(4, "RewardsPercentage", &PurchasePathNodeGRSI::RewardsPercentage);
}
GRID(PurchasePathNodeGSI);

CurrencyType PurchasePathNodeGRSI::RewardsCurrency() const {
    const auto currency = static_cast<CurrencyType>(static_cast<std::int16_t>(RewardsType));
    return Enumeration::IsDefined(currency) ? currency : CurrencyType::None;
}

}
