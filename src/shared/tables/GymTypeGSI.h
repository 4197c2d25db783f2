#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/Unlocks.h"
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

// The feature that opens the gyms of this tier; `None` if they are always open.
constexpr Unlocks UnlockOf(std::int32_t tier) {
    return tier == 2 ? Unlocks::GymT2 : tier == 3 ? Unlocks::GymT3 : tier == 4 ? Unlocks::GymT4 : Unlocks::None;
}

// The big basement can't be bought. Some players have it from earlier versions.
constexpr bool IsSold(std::uint8_t gym) {
    return gym != 4;
}

// The price after the player's discount.
ItemIdCounts GetPrice(const GymTypeGRSI& gym, const PerkLevels& perkLevels);

}

}
