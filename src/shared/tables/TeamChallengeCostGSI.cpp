#include "shared/tables/TeamChallengeCostGSI.h"

namespace tolvex {

DESCRIBE(TeamChallengeCostGRSI) {
    d.Member(0, "Cost", &TeamChallengeCostGRSI::Cost);
}
GRID(TeamChallengeCostGSI);

}
