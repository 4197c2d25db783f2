/*
 * Registers the region table and its single column, LocKey.
 */
#include "shared/tables/RegionGSI.h"

namespace tolvex {

DESCRIBE(RegionGRSI) {
    MEMBER(0, LocKey);
}
GRID(RegionGSI);

}
