#include "shared/tables/RegeneratingItemGSI.h"

namespace tolvex {

DESCRIBE(RegeneratingItemGRSI) {
    d.Member(0, "RecoveryTimeInMinutes", &RegeneratingItemGRSI::RecoveryTimeInMinutes)
        .Member(1, "PriceInCountableItems", &RegeneratingItemGRSI::PriceInCountableItems)
        .Member(2, "MaxValue", &RegeneratingItemGRSI::MaxValue);
}
GRID(RegeneratingItemGSI);

}
