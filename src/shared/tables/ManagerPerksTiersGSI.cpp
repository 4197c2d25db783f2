#include "shared/tables/ManagerPerksTiersGSI.h"

namespace tolvex {

DESCRIBE(ManagerPerksTiersGRSI) {
    d.Member(0, "UnlockPoints", &ManagerPerksTiersGRSI::UnlockPoints);
}
GRID(ManagerPerksTiersGSI);

}
