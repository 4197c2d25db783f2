/*
 * Describes the characters and lets a cohort override assign another fighter to them.
 */
#include "shared/tables/CharactersGSI.h"

#include "shared/tables/CohortOverrideGSI.h"

namespace tolvex {

DESCRIBE(CharactersGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, Gender);
    MEMBER(2, SmallAssetId);
    MEMBER(3, LargeAssetId);
    MEMBER(4, FighterId);
}
GRID(CharactersGSI);

void CharactersGRSI::Override(const CohortOverrideGRSI& change) {
    // Name, gender and pictures stay the same.
    if (change.Property == "FighterId") FighterId = change.TruncatedValue();
}

}
