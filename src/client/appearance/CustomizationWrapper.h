#pragma once

#include "client/appearance/AppearanceData.h"

namespace tolvex {

// Who somebody is, as far as the player can choose it: his look, his name and where he comes from.
class CustomizationWrapper {
public:
    CustomizationWrapper() = default;
    CustomizationWrapper(AppearanceData look, std::uint8_t height, std::uint8_t age, std::uint8_t nationalityId,
                         std::int16_t cityId, std::string firstName, std::string lastName);
    // An owned fighter, as the server told him.
    CustomizationWrapper(const AppearanceData& look, const FighterInfoDTO& info);
    explicit CustomizationWrapper(const RecruitableFighterDTO& recruit);
    // A new one from anywhere, with a name of that place.
    static CustomizationWrapper WithRandomNameAndCity(AppearanceData look);

    tolvex::AppearanceData AppearanceData;
    std::uint8_t NationalityId = 0;
    std::int16_t CityId = 0;
    std::uint8_t Height = 0;
    std::uint8_t Age = 0;
    std::string FirstName;
    std::string LastName;
    std::uint8_t Gender = 0;
    float Weight = 0; // nothing that the player chooses changes it

    std::string FullName() const { return FirstName + " " + LastName; }
    bool IsMale() const;

    void SetRandomName();
    // Another name, home, hair and beard. His body and clothes stay.
    void Randomize();

    // Nothing for what he does not wear, or what the player has already.
    ItemIdCounts AssetTypeCost(AssetEntryType type) const;
    // What he wears and the player does not have yet.
    std::vector<AssetEntryPointer> GetLockedAssets() const;
    std::vector<std::int32_t> GetLockedAssetIDs() const;

    friend bool operator==(const CustomizationWrapper&, const CustomizationWrapper&) = default;

private:
    void DrawHome();
};

}
