#include "shared/tables/FightCategoryGatingGSI.h"

namespace tolvex {

DESCRIBE(FightCategoryGatingGRSI) {
    d.Member(0, "RequiredGymTier", &FightCategoryGatingGRSI::RequiredGymTier)
        .Member(1, "RequiredFighters", &FightCategoryGatingGRSI::RequiredFighters)
        .Member(2, "MinFighterLevel", &FightCategoryGatingGRSI::MinFighterLevel);
}
GRID(FightCategoryGatingGSI);

}
