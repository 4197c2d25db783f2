#include "shared/tables/BonusFighterSetupGSI.h"

namespace tolvex {

DESCRIBE(BonusFighterSetupGRSI) {
    d.Member(0, "SkillPoints", &BonusFighterSetupGRSI::SkillPoints)
        .Member(1, "Assets", &BonusFighterSetupGRSI::Assets)
        .Member(2, "BaseStatPoints", &BonusFighterSetupGRSI::BaseStatPoints);
}
GRID(BonusFighterSetupGSI);

}
