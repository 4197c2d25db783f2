/*
 * Registers the columns of talent rarities, including both costs.
 */
#include "shared/tables/TalentV2RarityGSI.h"

namespace tolvex {

DESCRIBE(TalentV2RarityGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, Rarity);
    MEMBER(2, FighterLevel);
    MEMBER(3, RollCost);
    MEMBER(4, UnlockCost);
}
GRID(TalentV2RarityGSI);

}
