#pragma once

#include "shared/data/GridKinds.h"
#include "shared/enums/AdPerkRewardType.h"

namespace tolvex {

// A bonus that grows with the number of watched videos.
struct AdPerkGRSI : GridRowStorageItem {
    DESCRIBED(AdPerkGRSI)

    std::string LocKey;
    std::vector<std::int32_t> PerkLevels; // videos from the level before to this one
    std::vector<double> PerkModifiers;    // by level, the first for level 1
    AdPerkRewardType Type{};

    std::string LocalisedName() const { return Localise(LocKey, "Name"); }
    std::string LocalisedDescription() const { return Localise(LocKey, "Description"); }

    int TotalAdsToMax() const;
    // How many levels so many videos complete.
    int GetLevel(int watchedAds) const;
    double GetModifier(int watchedAds) const;
};

class AdPerksGSI : public IntStaticGSI<StorageKeyType::AdPerks, AdPerkGRSI> {};

}
