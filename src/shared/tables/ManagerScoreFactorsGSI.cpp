#include "shared/tables/ManagerScoreFactorsGSI.h"

namespace tolvex {

DESCRIBE(ManagerScoreFactorsGRSI) {
    d.Member(0, "LocKey", &ManagerScoreFactorsGRSI::LocKey).Member(1, "Points", &ManagerScoreFactorsGRSI::Points);
}
GRID(ManagerScoreFactorsGSI);

}
