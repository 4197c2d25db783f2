#include "shared/tables/ArenaTypeGSI.h"

namespace tolvex {

DESCRIBE(ArenaTypeGRSI) {
    d.Member(0, "LocKey", &ArenaTypeGRSI::LocKey)
        .Member(1, "AudienceLimit", &ArenaTypeGRSI::AudienceLimit)
        .Member(2, "Tier", &ArenaTypeGRSI::Tier)
        .Member(3, "OrderNumber", &ArenaTypeGRSI::OrderNumber)
        .Member(4, "Price", &ArenaTypeGRSI::Price)
        .Member(5, "Required", &ArenaTypeGRSI::Required)
        .Member(6, "AlwaysUnlocked", &ArenaTypeGRSI::AlwaysUnlocked)
        .Member(7, "AlwaysPurchased", &ArenaTypeGRSI::AlwaysPurchased)
        .Member(8, "Published", &ArenaTypeGRSI::Published);
}
GRID(ArenaTypeGSI);

std::string ArenaTypeGRSI::ModelName() const {
    const auto first = GetGrid<ArenaTypeGSI>()->First(&ArenaTypeGRSI::NameEN, NameEN());
    return "Arena" + std::to_string(first ? first->InnerKey() : 1);
}

}
