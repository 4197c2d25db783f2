/*
 * Describes the rows of fight requirements and rejects key texts that name no category.
 */
#include "shared/tables/FightCategoryGatingGSI.h"

#include "base/core/Errors.h"

namespace tolvex {

DESCRIBE(FightCategoryGatingGRSI) {
    MEMBER(0, RequiredGymTier);
    MEMBER(1, RequiredFighters);
    MEMBER(2, MinFighterLevel);
}
GRID(FightCategoryGatingGSI);

// Never returns normally; the return type is there for the override.
FightCategory FightCategoryGatingGSI::UnknownKey(std::string_view text) const {
    throw ArgumentError("text", "Cant parse FightCategory: " + std::string(text));
}

}
