/*
 * Describes a manager perk row and lists the keys of the grid as 32-bit integers.
 */
#include "shared/tables/ManagerPerksGSI.h"

namespace tolvex {

DESCRIBE(ManagerPerksGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, Tier);
    MEMBER(2, Show);
    MEMBER(3, MaxLevels);
    MEMBER(4, ModifierType);
}
GRID(ManagerPerksGSI);

std::vector<std::int32_t> ManagerPerksGSI::GetManagerPerks() const {
    // The local makes both iterators come from one container.
    const auto keys = Keys();
    return {keys.begin(), keys.end()};
}

}
