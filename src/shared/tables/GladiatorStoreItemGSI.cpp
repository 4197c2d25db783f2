/*
 * Describes a store item row with cost, contents and purchase limit.
 */
#include "shared/tables/GladiatorStoreItemGSI.h"

namespace tolvex {

DESCRIBE(GladiatorStoreItemGRSI) {
    MEMBER(0, Cost);
    MEMBER(1, Resources);
    MEMBER(2, MaxCount);
}
GRID(GladiatorStoreItemGSI);

}
