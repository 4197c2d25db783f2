#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

// A class reaches from the limit of the one below to its own.
struct WeightClassGRSI : GridRowStorageItem {
    DESCRIBED(WeightClassGRSI)

    std::string LocKey;
    std::uint8_t MaxWeight = 0; // this weight included
    std::uint8_t GenderGroupId = 0;
    bool GenerateInOnboarding = false;
    float SpeedModifier = 0;
    std::int32_t CampaignPrerenderAsset = 0;

    std::string Name() const { return Localise(LocKey, "Name"); }
};

class WeightClassGSI : public ByteStaticGSI<StorageKeyType::WeightClasses, WeightClassGRSI> {};

}
