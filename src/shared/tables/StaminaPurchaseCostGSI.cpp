#include "shared/tables/StaminaPurchaseCostGSI.h"

namespace tolvex {

DESCRIBE(StaminaPurchaseCostGRSI) {
    d.Member(0, "PurchaseNumber", &StaminaPurchaseCostGRSI::PurchaseNumber)
        .Member(1, "Credits", &StaminaPurchaseCostGRSI::Credits)
        .Member(2, "Stamina", &StaminaPurchaseCostGRSI::Stamina);
}
GRID(StaminaPurchaseCostGSI);

}
