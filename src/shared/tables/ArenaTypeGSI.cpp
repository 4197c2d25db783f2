/*
 * Describes the venues and finds the model that each one uses.
 */
#include "shared/tables/ArenaTypeGSI.h"

namespace tolvex {

DESCRIBE(ArenaTypeGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, AudienceLimit);
    MEMBER(2, Tier);
    MEMBER(3, OrderNumber);
    MEMBER(4, Price);
    MEMBER(5, Required);
    MEMBER(6, AlwaysUnlocked);
    MEMBER(7, AlwaysPurchased);
    MEMBER(8, Published);
}
GRID(ArenaTypeGSI);

std::string ArenaTypeGRSI::ModelName() const {
    // The English name is compared so that the player's language doesn't affect the model. Without
    // a match, it is Arena1.
    const auto first = GetGrid<ArenaTypeGSI>()->First(&ArenaTypeGRSI::NameEN, NameEN());
    return "Arena" + std::to_string(first ? first->InnerKey() : 1);
}

}
