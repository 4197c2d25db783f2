/*
 * Holds what a fight category requires, with the category as the row's key: a gym tier, a number
 * of fighters and a fighter level.
 */
#pragma once

#include "shared/data/GridKinds.h"
#include "shared/enums/FightCategory.h"

namespace tolvex {

// The requirements for fights of a category.
struct FightCategoryGatingGRSI : GridRowStorageItem {
    DESCRIBED(FightCategoryGatingGRSI)

    std::uint8_t RequiredGymTier = 0;
    std::uint8_t RequiredFighters = 0;
    std::uint8_t MinFighterLevel = 0;
};

class FightCategoryGatingGSI
    : public EnumKeyGSI<StorageKeyType::FightCategoryGating, FightCategory, FightCategoryGatingGRSI> {
    // Throws for whatever text it gets, so there is no fallback category.
    FightCategory UnknownKey(std::string_view text) const override;
};

}
