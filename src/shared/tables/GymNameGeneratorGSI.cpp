/*
 * Describes the row's one member, a word for gym names.
 */
#include "shared/tables/GymNameGeneratorGSI.h"

namespace tolvex {

DESCRIBE(GymNameGeneratorGRSI) {
    MEMBER(0, Name);
}
GRID(GymNameGeneratorGSI);

}
