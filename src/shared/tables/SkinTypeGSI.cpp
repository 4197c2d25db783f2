/*
 * Registers the skin type table and its single column, Enabled.
 */
#include "shared/tables/SkinTypeGSI.h"

namespace tolvex {

DESCRIBE(SkinTypeGRSI) {
    MEMBER(0, Enabled);
}
GRID(SkinTypeGSI);

}
