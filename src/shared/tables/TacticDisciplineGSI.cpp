#include "shared/tables/TacticDisciplineGSI.h"

namespace tolvex {

DESCRIBE(TacticDisciplineGRSI) {
    d.Member(0, "LocKey", &TacticDisciplineGRSI::LocKey);
}
GRID(TacticDisciplineGSI);

}
