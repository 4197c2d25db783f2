#include "shared/tables/SituationGroupGSI.h"

namespace tolvex {

DESCRIBE(SituationGroupGRSI) {
    d.Member(0, "NameEN", &SituationGroupGRSI::NameEN);
}
GRID(SituationGroupGSI);

}
