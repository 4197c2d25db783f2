#pragma once

#include "shared/data/GridKinds.h"
#include "shared/enums/CurrencyType.h"

#include <map>

namespace tolvex {

struct GenderGroupGRSI;

// The range of a class begins at the limit of the class below.
struct WeightClassGRSI : GridRowStorageItem {
    DESCRIBED(WeightClassGRSI)

    std::string LocKey;
    std::uint8_t MaxWeight = 0; // inclusive
    std::uint8_t GenderGroupId = 0;
    bool GenerateInOnboarding = false;
    float SpeedModifier = 0;
    std::int32_t CampaignPrerenderAsset = 0;

    std::string Name() const { return Localise(LocKey, "Name"); }

    RowPointer<tolvex::GenderGroupGRSI> GenderGroupGRSI() const;
};

class WeightClassGSI : public ByteStaticGSI<StorageKeyType::WeightClasses, WeightClassGRSI> {};

struct WeightRange {
    std::uint8_t FromWeight = 0;
    std::uint8_t ToWeight = 0;

    friend bool operator==(const WeightRange&, const WeightRange&) = default;
};

namespace WeightClassGSIExt {

// The tickets for each weight class.
const std::map<std::uint8_t, CurrencyType>& TicketWeightMap();

// The lightest class for a weight; null or 0 if it is above all limits.
RowPointer<WeightClassGRSI> GetWeightClass(const WeightClassGSI& classes, float weight);
std::uint8_t GetWeightClassId(const WeightClassGSI& classes, float weight);
// Both throw when there is no such class.
WeightRange GetWeightClassRange(const WeightClassGSI& classes, float weight);
WeightRange GetWeightClassRange(const WeightClassGSI& classes, std::uint8_t weightClass);

}

}
