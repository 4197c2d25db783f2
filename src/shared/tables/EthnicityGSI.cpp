/*
 * Describes an ethnicity row with its text key and skin types.
 */
#include "shared/tables/EthnicityGSI.h"

namespace tolvex {

DESCRIBE(EthnicityGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, SkinTypes);
}
GRID(EthnicityGSI);

}
