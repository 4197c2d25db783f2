#include "shared/tables/GrandChampionPackagesGSI.h"

namespace tolvex {

DESCRIBE(GrandChampionPackagesGRSI) {
    d.Member(0, "PriceInCountableItems", &GrandChampionPackagesGRSI::PriceInCountableItems)
        .Member(1, "Type", &GrandChampionPackagesGRSI::Type)
        .Member(2, "Value", &GrandChampionPackagesGRSI::Value);
}
GRID(GrandChampionPackagesGSI);

}
