#include "shared/tables/CharactersGSI.h"

#include "shared/tables/CohortOverrideGSI.h"

namespace tolvex {

DESCRIBE(CharactersGRSI) {
    d.Member(0, "LocKey", &CharactersGRSI::LocKey)
        .Member(1, "Gender", &CharactersGRSI::Gender)
        .Member(2, "SmallAssetId", &CharactersGRSI::SmallAssetId)
        .Member(3, "LargeAssetId", &CharactersGRSI::LargeAssetId)
        .Member(4, "FighterId", &CharactersGRSI::FighterId);
}
GRID(CharactersGSI);

void CharactersGRSI::Override(const CohortOverrideGRSI& change) {
    if (change.Property == "FighterId") FighterId = change.TruncatedValue();
}

}
