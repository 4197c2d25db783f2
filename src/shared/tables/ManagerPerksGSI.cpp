#include "shared/tables/ManagerPerksGSI.h"

namespace tolvex {

DESCRIBE(ManagerPerksGRSI) {
    d.Member(0, "LocKey", &ManagerPerksGRSI::LocKey)
        .Member(1, "Tier", &ManagerPerksGRSI::Tier)
        .Member(2, "Show", &ManagerPerksGRSI::Show)
        .Member(3, "MaxLevels", &ManagerPerksGRSI::MaxLevels)
        .Member(4, "ModifierType", &ManagerPerksGRSI::ModifierType);
}
GRID(ManagerPerksGSI);

std::vector<std::int32_t> ManagerPerksGSI::GetManagerPerks() const {
    const auto keys = Keys();
    return {keys.begin(), keys.end()};
}

}
