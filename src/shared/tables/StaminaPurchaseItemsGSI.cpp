/*
 * Registers the columns of the stamina offers and their table.
 */
#include "shared/tables/StaminaPurchaseItemsGSI.h"

namespace tolvex {

DESCRIBE(StaminaPurchaseItemsGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, IsActive);
    MEMBER(2, Resources);
    MEMBER(3, Price);
}
GRID(StaminaPurchaseItemsGSI);

}
