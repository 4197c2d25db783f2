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

}
