#include "shared/tables/TrainerTiersGSI.h"

namespace tolvex {

DESCRIBE(TrainerTierGRSI) {
    d.Member(0, "Tier", &TrainerTierGRSI::Tier)
        .Member(1, "GymTier", &TrainerTierGRSI::GymTier)
        .Member(2, "SkillBonus", &TrainerTierGRSI::SkillBonus);
}
GRID(TrainerTiersGSI);

}
