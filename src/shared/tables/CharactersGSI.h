/*
 * Holds the characters as table rows and gets a display name from LocKey through localisation on
 * each call, so the name isn't a stored column.
 */
#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

struct CharactersGRSI : GridRowStorageItem {
    DESCRIBED(CharactersGRSI)

    std::string LocKey;
    std::string Gender;
    std::string SmallAssetId;
    std::string LargeAssetId;
    std::int64_t FighterId = 0; // the fighter who represents the character in the story

    std::string Name() const { return Localise(LocKey, "Name"); }

    void Override(const CohortOverrideGRSI& change);
};

class CharactersGSI : public IntStaticGSI<StorageKeyType::Characters, CharactersGRSI> {};

}
