#include "shared/tables/AdPerksGSI.h"

namespace tolvex {

DESCRIBE(AdPerkGRSI) {
    d.Member(0, "LocKey", &AdPerkGRSI::LocKey)
        .Member(1, "PerkLevels", &AdPerkGRSI::PerkLevels)
        .Member(2, "PerkModifiers", &AdPerkGRSI::PerkModifiers)
        .Member(3, "Type", &AdPerkGRSI::Type);
}
GRID(AdPerksGSI);

}
