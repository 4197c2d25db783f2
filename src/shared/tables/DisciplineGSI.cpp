#include "shared/tables/DisciplineGSI.h"

namespace tolvex {

DESCRIBE(DisciplineGRSI) {
    d.Member(0, "LocKey", &DisciplineGRSI::LocKey);
}
GRID(DisciplineGSI);

}
