#pragma once

#include "client/appearance/AppearanceData.h"
#include "client/device/assets/AssetsDatabase.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

// The player's choices for a fighter: look, name and home.
class CustomizationWrapper {
public:
    CustomizationWrapper() = default;
    CustomizationWrapper(AppearanceData look, std::uint8_t height, std::uint8_t age, std::uint8_t nationalityId,
                         std::int16_t cityId, std::string firstName, std::string lastName);
    // An owned fighter, from the server's data.
    CustomizationWrapper(const AppearanceData& look, const FighterInfoDTO& info);
    explicit CustomizationWrapper(const RecruitableFighterDTO& recruit);
    // A new fighter from a random place, with a name that is typical there.
    static CustomizationWrapper WithRandomNameAndCity(AppearanceData look);

    tolvex::AppearanceData AppearanceData;
    std::uint8_t NationalityId = 0;
    std::int16_t CityId = 0;
    std::uint8_t Height = 0;
    std::uint8_t Age = 0;
    std::string FirstName;
    std::string LastName;
    std::uint8_t Gender = 0;
    float Weight = 0; // the player can't change it

    std::string FullName() const { return FirstName + " " + LastName; }
    bool IsMale() const;

    void SetRandomName();
    // Chooses a new name, home, hair and beard. Body and clothes stay.
    void Randomize();

    // Empty for an unused slot or an asset that the player owns.
    ItemIdCounts AssetTypeCost(AssetEntryType type) const;
    // Worn assets that the player doesn't own yet.
    std::vector<AssetEntryPointer> GetLockedAssets() const;
    std::vector<std::int32_t> GetLockedAssetIDs() const;

    friend bool operator==(const CustomizationWrapper&, const CustomizationWrapper&) = default;

private:
    void DrawHome();
};

}
