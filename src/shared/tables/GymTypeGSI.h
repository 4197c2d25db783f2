#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"
#include "shared/rules/ManagerPerksHelper.h"

namespace tolvex {

struct GymTierGRSI;

// A gym that players can own.
struct GymTypeGRSI : GridRowStorageItem {
    DESCRIBED(GymTypeGRSI)

    std::string LocKey;
    std::int16_t OrderNumber = 0; // position in lists
    std::uint8_t Tier = 0;
    ItemIdCounts Price;
    std::int16_t CostPerMemberForGain = 0;
    std::int32_t PersonnelLimit = 0;
    std::int16_t SpaceLimit = 0;
    std::int32_t GenerativeFloorspace = 0; // the floor space that earns stash income

    std::string Name() const { return Localise(LocKey, "Name"); }
    std::string NameEN() const { return LocaliseEN(LocKey, "Name"); }
    std::string Description() const { return Localise(LocKey, "Description"); }

    RowPointer<tolvex::GymTierGRSI> GymTierGRSI() const;
    float MaxIncomePerHour() const;
    // Created from the English name: "Boxing Gym" uses Boxing_v1.
    std::string ModelName() const;
};

class GymTypeGSI : public ByteStaticGSI<StorageKeyType::GymTypes, GymTypeGRSI> {};

namespace GymGRSIExt {

// The price after the player's discount.
ItemIdCounts GetPrice(const GymTypeGRSI& gym, const PerkLevels& perkLevels);

}

}
