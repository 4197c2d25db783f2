/*
 * Describes the inventory item columns by number and defines their table.
 */
#include "shared/tables/InventoryItemGSI.h"

namespace tolvex {

DESCRIBE(InventoryItemGRSI) {
    MEMBER(0, PriceInCountableItems);
    MEMBER(1, Type);
    MEMBER(2, Value);
}
GRID(InventoryItemGSI);

}
