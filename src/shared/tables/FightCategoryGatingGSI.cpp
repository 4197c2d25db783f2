#include "shared/tables/FightCategoryGatingGSI.h"

#include "base/core/Errors.h"

namespace tolvex {

DESCRIBE(FightCategoryGatingGRSI) {
    d.Member(0, "RequiredGymTier", &FightCategoryGatingGRSI::RequiredGymTier)
        .Member(1, "RequiredFighters", &FightCategoryGatingGRSI::RequiredFighters)
        .Member(2, "MinFighterLevel", &FightCategoryGatingGRSI::MinFighterLevel);
}
GRID(FightCategoryGatingGSI);

FightCategory FightCategoryGatingGSI::UnknownKey(std::string_view text) const {
    throw ArgumentError("text", "Cant parse FightCategory: " + std::string(text));
}

}
