#include "shared/tables/TalentV2RarityGSI.h"

namespace tolvex {

DESCRIBE(TalentV2RarityGRSI) {
    d.Member(0, "LocKey", &TalentV2RarityGRSI::LocKey)
        .Member(1, "Rarity", &TalentV2RarityGRSI::Rarity)
        .Member(2, "FighterLevel", &TalentV2RarityGRSI::FighterLevel)
        .Member(3, "RollCost", &TalentV2RarityGRSI::RollCost)
        .Member(4, "UnlockCost", &TalentV2RarityGRSI::UnlockCost);
}
GRID(TalentV2RarityGSI);

}
