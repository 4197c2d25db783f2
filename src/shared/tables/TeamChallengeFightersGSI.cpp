#include "shared/tables/TeamChallengeFightersGSI.h"

namespace tolvex {

DESCRIBE(TeamChallengeFightersGRSI) {
    d.Member(0, "Stage", &TeamChallengeFightersGRSI::Stage)
        .Member(1, "LocKey", &TeamChallengeFightersGRSI::LocKey)
        .Member(2, "Discipline", &TeamChallengeFightersGRSI::Discipline)
        .Member(3, "Reward", &TeamChallengeFightersGRSI::Reward);
}
GRID(TeamChallengeFightersGSI);

}
