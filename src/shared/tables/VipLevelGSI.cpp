#include "shared/tables/VipLevelGSI.h"

namespace tolvex {

DESCRIBE(VipLevelGRSI) {
    d.Member(0, "LocKey", &VipLevelGRSI::LocKey).Member(1, "Points", &VipLevelGRSI::Points);
}
GRID(VipLevelGSI);

}
