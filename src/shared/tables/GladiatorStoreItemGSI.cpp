#include "shared/tables/GladiatorStoreItemGSI.h"

namespace tolvex {

DESCRIBE(GladiatorStoreItemGRSI) {
    d.Member(0, "Cost", &GladiatorStoreItemGRSI::Cost)
        .Member(1, "Resources", &GladiatorStoreItemGRSI::Resources)
        .Member(2, "MaxCount", &GladiatorStoreItemGRSI::MaxCount);
}
GRID(GladiatorStoreItemGSI);

}
