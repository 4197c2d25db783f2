/*
 * Registers the columns of the stamina refill prices.
 */
#include "shared/tables/StaminaPurchaseCostGSI.h"

namespace tolvex {

DESCRIBE(StaminaPurchaseCostGRSI) {
    MEMBER(0, PurchaseNumber);
    MEMBER(1, Credits);
    MEMBER(2, Stamina);
}
GRID(StaminaPurchaseCostGSI);

}
