#include "shared/tables/RegionGSI.h"

namespace tolvex {

DESCRIBE(RegionGRSI) {
    d.Member(0, "LocKey", &RegionGRSI::LocKey);
}
GRID(RegionGSI);

}
