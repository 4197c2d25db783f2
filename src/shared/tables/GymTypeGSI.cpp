#include "shared/tables/GymTypeGSI.h"

namespace tolvex {

DESCRIBE(GymTypeGRSI) {
    d.Member(0, "LocKey", &GymTypeGRSI::LocKey)
        .Member(1, "OrderNumber", &GymTypeGRSI::OrderNumber)
        .Member(2, "Tier", &GymTypeGRSI::Tier)
        .Member(3, "Price", &GymTypeGRSI::Price)
        .Member(4, "CostPerMemberForGain", &GymTypeGRSI::CostPerMemberForGain)
        .Member(5, "PersonnelLimit", &GymTypeGRSI::PersonnelLimit)
        .Member(6, "SpaceLimit", &GymTypeGRSI::SpaceLimit)
        .Member(7, "GenerativeFloorspace", &GymTypeGRSI::GenerativeFloorspace);
}
GRID(GymTypeGSI);

}
