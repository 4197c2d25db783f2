/*
 * Registers the team challenge cost table and its single column.
 */
#include "shared/tables/TeamChallengeCostGSI.h"

namespace tolvex {

DESCRIBE(TeamChallengeCostGRSI) {
    MEMBER(0, Cost);
}
GRID(TeamChallengeCostGSI);

}
