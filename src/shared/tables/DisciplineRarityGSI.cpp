#include "shared/tables/DisciplineRarityGSI.h"

namespace tolvex {

DESCRIBE(DisciplineRarityGRSI) {
    d.Member(0, "LocKey", &DisciplineRarityGRSI::LocKey)
        .Member(1, "MaxLevel", &DisciplineRarityGRSI::MaxLevel)
        .Member(2, "DropRate", &DisciplineRarityGRSI::DropRate);
}
GRID(DisciplineRarityGSI);

}
