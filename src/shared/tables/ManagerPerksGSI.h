/*
 * Defines manager perks with their tier, level limit and modifier type, and takes their texts from
 * LocKey.
 */
#pragma once

#include "shared/data/GridKinds.h"
#include "shared/enums/ModifierType.h"

namespace tolvex {

// The key is the ManagerPerks value.
struct ManagerPerksGRSI : GridRowStorageItem {
    DESCRIBED(ManagerPerksGRSI)

    std::string LocKey;
    std::int16_t Tier = 0;
    bool Show = false;
    std::int32_t MaxLevels = 0;
    // The type needs its namespace here because the member has the same name.
    tolvex::ModifierType ModifierType{};

    std::string Name() const { return Localise(LocKey, "Name"); }
    std::string Description() const { return Localise(LocKey, "Description"); }
};

class ManagerPerksGSI : public ByteStaticGSI<StorageKeyType::ManagerPerks, ManagerPerksGRSI> {
public:
    // Includes perks whose Show is false.
    std::vector<std::int32_t> GetManagerPerks() const;
};

}
