/*
 * Numbers the only member of a badge row.
 */
#include "shared/tables/BadgesGSI.h"

namespace tolvex {

DESCRIBE(BadgesGRSI) {
    MEMBER(0, LocKey);
}
GRID(BadgesGSI);

}
