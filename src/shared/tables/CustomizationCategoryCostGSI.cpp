#include "shared/tables/CustomizationCategoryCostGSI.h"

namespace tolvex {

DESCRIBE(CustomizationCategoryCostGRSI) {
    d.Member(0, "Price", &CustomizationCategoryCostGRSI::Price);
}
GRID(CustomizationCategoryCostGSI);

}
