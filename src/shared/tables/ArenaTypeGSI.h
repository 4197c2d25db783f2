#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

// A venue of fights.
struct ArenaTypeGRSI : GridRowStorageItem {
    DESCRIBED(ArenaTypeGRSI)

    std::string LocKey;
    std::int16_t AudienceLimit = 0;
    std::uint8_t Tier = 0;
    std::int16_t OrderNumber = 0;
    ItemIdCounts Price;
    ItemIdCounts Required;
    bool AlwaysUnlocked = false;
    bool AlwaysPurchased = false;
    bool Published = false;

    std::string Name() const { return Localise(LocKey, "Name"); }
    std::string NameEN() const { return LocaliseEN(LocKey, "Name"); }
    std::string Description() const { return Localise(LocKey, "Description"); }

    // Venues with the same English name use the model of the first one.
    std::string ModelName() const;
};

class ArenaTypeGSI : public IntStaticGSI<StorageKeyType::ArenaTypes, ArenaTypeGRSI> {};

}
