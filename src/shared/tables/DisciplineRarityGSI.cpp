/*
 * Lists the columns of a card rarity, including its level limit.
 */
#include "shared/tables/DisciplineRarityGSI.h"

namespace tolvex {

DESCRIBE(DisciplineRarityGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, MaxLevel);
    MEMBER(2, DropRate);
}
GRID(DisciplineRarityGSI);

}
