/*
 * Describes a score factor row with its text key and points.
 */
#include "shared/tables/ManagerScoreFactorsGSI.h"

namespace tolvex {

DESCRIBE(ManagerScoreFactorsGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, Points);
}
GRID(ManagerScoreFactorsGSI);

}
