/*
 * Describes the package rows with their price, currency and amount.
 */
#include "shared/tables/GrandChampionPackagesGSI.h"

namespace tolvex {

DESCRIBE(GrandChampionPackagesGRSI) {
    MEMBER(0, PriceInCountableItems);
    MEMBER(1, Type);
    MEMBER(2, Value);
}
GRID(GrandChampionPackagesGSI);

}
