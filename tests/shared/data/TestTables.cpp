#include "TestTables.h"

namespace tolvex {

DESCRIBE(GymRow) {
    d.Member(0, "LocKey", &GymRow::LocKey)
        .Member(1, "OrderNumber", &GymRow::OrderNumber)
        .Member(2, "Tier", &GymRow::Tier)
        .Member(3, "Price", &GymRow::Price)
        .Member(4, "CostPerMemberForGain", &GymRow::CostPerMemberForGain)
        .Member(5, "PersonnelLimit", &GymRow::PersonnelLimit)
        .Member(6, "SpaceLimit", &GymRow::SpaceLimit)
        .Member(7, "GenerativeFloorspace", &GymRow::GenerativeFloorspace);
}
GRID(GymTable);

DESCRIBE(NumberRow) {
    d.Member(2, "Number", &NumberRow::Number);
}
DESCRIBE(ListedTable) {
    d.Member(1, "Extra", &ListedTable::Extra);
}
GRID(ListedTable);
GRID(CornerTable);

}
