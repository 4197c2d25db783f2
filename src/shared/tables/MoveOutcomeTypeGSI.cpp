/*
 * Describes a move outcome row, which has a single English name.
 */
#include "shared/tables/MoveOutcomeTypeGSI.h"

namespace tolvex {

DESCRIBE(MoveOutcomeTypeGRSI) {
    MEMBER(0, NameEN);
}
GRID(MoveOutcomeTypeGSI);

}
