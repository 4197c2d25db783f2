/*
 * Registers the refill time, price and maximum of regenerating items.
 */
#include "shared/tables/RegeneratingItemGSI.h"

namespace tolvex {

DESCRIBE(RegeneratingItemGRSI) {
    MEMBER(0, RecoveryTimeInMinutes);
    MEMBER(1, PriceInCountableItems);
    MEMBER(2, MaxValue);
}
GRID(RegeneratingItemGSI);

}
