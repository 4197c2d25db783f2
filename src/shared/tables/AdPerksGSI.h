#pragma once

#include "shared/data/GridKinds.h"
#include "shared/enums/AdPerkRewardType.h"

namespace tolvex {

// A bonus that grows with the number of watched videos.
struct AdPerkGRSI : GridRowStorageItem {
    DESCRIBED(AdPerkGRSI)

    std::string LocKey;
    std::vector<std::int32_t> PerkLevels; // number of videos from the previous level to this one
    std::vector<double> PerkModifiers;    // by level, starting with level 1
    AdPerkRewardType Type{};

    std::string LocalisedName() const { return Localise(LocKey, "Name"); }
    std::string LocalisedDescription() const { return Localise(LocKey, "Description"); }

    int TotalAdsToMax() const;
    // The level reached with this number of videos.
    int GetLevel(int watchedAds) const;
    double GetModifier(int watchedAds) const;
};

class AdPerksGSI : public IntStaticGSI<StorageKeyType::AdPerks, AdPerkGRSI> {};

}
