#include "shared/tables/WorldGroupGSI.h"

namespace tolvex {

DESCRIBE(WorldGroupGRSI) {
    d.Member(0, "WorldIds", &WorldGroupGRSI::WorldIds);
}
GRID(WorldGroupGSI);

}
