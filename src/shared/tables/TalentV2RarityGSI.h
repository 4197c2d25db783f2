/*
 * Defines talent rarities, each with a required fighter level and its own costs for rolling and
 * unlocking.
 */
#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/TalentV2Type.h"

namespace tolvex {

struct TalentV2RarityGRSI : GridRowStorageItem {
    DESCRIBED(TalentV2RarityGRSI)

    std::string LocKey;
    TalentV2Type Rarity{};
    std::int32_t FighterLevel = 0; // required fighter level
    // Both costs are item lists, so one can combine several kinds of items.
    ItemIdCounts RollCost;
    ItemIdCounts UnlockCost;

    std::string Name() const { return Localise(LocKey, "Name"); }
    std::string Description() const { return Localise(LocKey, "Description"); }
};

class TalentV2RarityGSI : public IntStaticGSI<StorageKeyType::TalentV2Rarities, TalentV2RarityGRSI> {};

}
