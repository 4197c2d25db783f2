#include "shared/tables/StaminaPurchaseItemsGSI.h"

namespace tolvex {

DESCRIBE(StaminaPurchaseItemsGRSI) {
    d.Member(0, "LocKey", &StaminaPurchaseItemsGRSI::LocKey)
        .Member(1, "IsActive", &StaminaPurchaseItemsGRSI::IsActive)
        .Member(2, "Resources", &StaminaPurchaseItemsGRSI::Resources)
        .Member(3, "Price", &StaminaPurchaseItemsGRSI::Price);
}
GRID(StaminaPurchaseItemsGSI);

}
