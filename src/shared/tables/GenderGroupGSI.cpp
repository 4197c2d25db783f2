/*
 * Describes a gender group row with its name and gender flag.
 */
#include "shared/tables/GenderGroupGSI.h"

namespace tolvex {

DESCRIBE(GenderGroupGRSI) {
    MEMBER(0, NameEN);
    MEMBER(1, IsMale);
}
GRID(GenderGroupGSI);

}
