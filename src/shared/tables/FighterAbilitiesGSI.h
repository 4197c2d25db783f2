/*
 * Declares the table of fighter abilities. A row holds only the LocKey for its name and
 * description, so an ability's id is its key in the table.
 */
#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

struct FighterAbilitiesGRSI : GridRowStorageItem {
    DESCRIBED(FighterAbilitiesGRSI)

    std::string LocKey;

    std::string Name() const { return Localise(LocKey, "Name"); }
    std::string Description() const { return Localise(LocKey, "Description"); }
};

class FighterAbilitiesGSI : public IntStaticGSI<StorageKeyType::FighterAbilities, FighterAbilitiesGRSI> {
public:
    std::vector<std::int32_t> GetFighterAbilities() const { return Keys(); }
};

}
