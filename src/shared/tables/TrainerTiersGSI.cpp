/*
 * Describes the skill bonuses per trainer tier and registers the grid.
 */
#include "shared/tables/TrainerTiersGSI.h"

namespace tolvex {

DESCRIBE(TrainerTierGRSI) {
    MEMBER(0, Tier);
    MEMBER(1, GymTier);
    MEMBER(2, SkillBonus);
}
GRID(TrainerTiersGSI);

}
