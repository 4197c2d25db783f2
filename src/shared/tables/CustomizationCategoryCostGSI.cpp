/*
 * Lists the single price column of the category table.
 */
#include "shared/tables/CustomizationCategoryCostGSI.h"

namespace tolvex {

DESCRIBE(CustomizationCategoryCostGRSI) {
    MEMBER(0, Price);
}
GRID(CustomizationCategoryCostGSI);

}
