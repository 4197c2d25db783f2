/*
 * Numbers the members of the test rows and tables. GymRow's members stand in the column order that
 * the layout tests check byte by byte.
 */
#include "TestTables.h"

namespace tolvex {

DESCRIBE(GymRow) {
    MEMBER(0, LocKey);
    MEMBER(1, OrderNumber);
    MEMBER(2, Tier);
    MEMBER(3, Price);
    MEMBER(4, CostPerMemberForGain);
    MEMBER(5, PersonnelLimit);
    MEMBER(6, SpaceLimit);
    MEMBER(7, GenerativeFloorspace);
}
GRID(GymTable);

DESCRIBE(NumberRow) {
    MEMBER(2, Number);
}
DESCRIBE(ListedTable) {
    MEMBER(1, Extra);
}
GRID(ListedTable);
GRID(CornerTable);

}
