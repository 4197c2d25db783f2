#include "shared/tables/InventoryItemGSI.h"

namespace tolvex {

DESCRIBE(InventoryItemGRSI) {
    d.Member(0, "PriceInCountableItems", &InventoryItemGRSI::PriceInCountableItems)
        .Member(1, "Type", &InventoryItemGRSI::Type)
        .Member(2, "Value", &InventoryItemGRSI::Value);
}
GRID(InventoryItemGSI);

}
