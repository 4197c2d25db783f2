#include "shared/tables/BaseStatCapsGSI.h"

namespace tolvex {

DESCRIBE(BaseStatCapsGRSI) {
    d.Member(0, "Points", &BaseStatCapsGRSI::Points);
}
GRID(BaseStatCapsGSI);

}
