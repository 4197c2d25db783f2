/*
 * Combines a fighter's look with name, home and body data, and can replace the changeable parts
 * with random ones. The constructors for server data run the general one first and then overwrite
 * what the server knows better. Random names depend on nationality and gender, so the home is
 * always drawn before the name. The cost and lock queries compare the worn assets with those that
 * the current user has unlocked.
 */
#include "client/appearance/CustomizationWrapper.h"

#include "client/appearance/AppearanceGuru.h"
#include "client/device/assets/AssetsDatabase.h"
#include "client/player/UserController.h"
#include "client/player/UserCustomizationAssets.h"
#include "shared/data/Storage.h"
#include "shared/enums/GenderType.h"
#include "shared/messages/Recruiting.h"
#include "shared/tables/CityGSI.h"
#include "shared/tables/NameGeneratorGSI.h"

namespace tolvex {

namespace {

constexpr auto Male = static_cast<std::uint8_t>(GenderType::Male);
constexpr auto Female = static_cast<std::uint8_t>(GenderType::Female);

bool IsUnlocked(const AssetEntry& entry) {
    return UserController::UserCustomizationAssets().IsUnlocked(entry.Id);
}

}

// The look is moved into the member AppearanceData, which is declared first and therefore ready
// when Gender and Weight are read from it. Reading them from the parameter would mean using a
// moved-from object, and declaring the member later would break this.
CustomizationWrapper::CustomizationWrapper(tolvex::AppearanceData look, std::uint8_t height, std::uint8_t age,
                                           std::uint8_t nationalityId, std::int16_t cityId, std::string firstName,
                                           std::string lastName)
    : AppearanceData(std::move(look)),
      NationalityId(nationalityId),
      CityId(cityId),
      Height(height),
      Age(age),
      FirstName(std::move(firstName)),
      LastName(std::move(lastName)),
      Gender(AppearanceData.IsMale ? Male : Female),
      Weight(AppearanceData.Weight) {}

CustomizationWrapper::CustomizationWrapper(const tolvex::AppearanceData& look, const FighterInfoDTO& info)
    : CustomizationWrapper(look.Clone(), info.Height, info.Age, info.NatonalityId, info.CityId, info.FirstName,
                           info.LastName) {
    // The server's values replace those that the general constructor took from the look.
    Gender = info.Gender;
    Weight = info.Weight;
}

CustomizationWrapper::CustomizationWrapper(const RecruitableFighterDTO& recruit)
    : CustomizationWrapper(tolvex::AppearanceData(recruit), recruit.Height, recruit.Age, recruit.NationalityId,
                           recruit.CityId, recruit.FirstName, recruit.LastName) {
    // Only the gender is replaced; the weight remains the one from the look.
    Gender = recruit.Gender;
}

CustomizationWrapper CustomizationWrapper::WithRandomNameAndCity(tolvex::AppearanceData look) {
    // Keep a known height and age, because they affect the face.
    if (look.Height == 0) look.Height = AppearanceGuru::GetRandomHeight();
    if (look.Age == 0) look.Age = AppearanceGuru::GetRandomAge();
    // The zeros and empty names are filled by the next two calls. The gender already comes from
    // the look, as SetRandomName needs it.
    CustomizationWrapper made(look, look.Height, look.Age, 0, 0, "", "");
    made.DrawHome();
    made.SetRandomName();
    return made;
}

bool CustomizationWrapper::IsMale() const {
    // Goes by this object's own Gender, which server data may have set, and not by the look's
    // IsMale.
    return Gender == Male;
}

void CustomizationWrapper::SetRandomName() {
    const auto names = Storage::GetGrid<NameGeneratorGSI>();
    FirstName = names->GeneratePartialName(NationalityId, Gender, 1);
    LastName = names->GeneratePartialName(NationalityId, Gender, 3);
}

void CustomizationWrapper::DrawHome() {
    // Draws a city and takes the country from it, so the two always match. Countries with more
    // cities come up more often: 3 cities out of 10 give a chance of about 3 in 10. The table must
    // not be empty.
    const auto cities = Storage::GetGrid<CityGSI>()->Values();
    const auto [id, city] =
        cities.At(static_cast<std::size_t>(CustomRandom::RandomRange(0, static_cast<std::int32_t>(cities.Size()))));
    NationalityId = city->NationalityId;
    CityId = static_cast<std::int16_t>(id);
}

void CustomizationWrapper::Randomize() {
    // Must come before the name, or else the name would suit the old country.
    DrawHome();
    SetRandomName();
    AppearanceData.AddOrUpdateAssetCollection(AssetEntryType::Hair, AppearanceGuru::GetRandomHairID(IsMale()));
    AppearanceData.HairColor = HairColors::GetRandomColor();
    // Women keep their beard slot and beard colour as they are.
    if (!IsMale()) return;
    // May be nothing, which takes off a beard worn before.
    AppearanceData.AddOrUpdateAssetCollection(AssetEntryType::Beard, AppearanceGuru::GetRandomBeardID());
    AppearanceData.BeardColor = AppearanceData.HairColor;
}

ItemIdCounts CustomizationWrapper::AssetTypeCost(AssetEntryType type) const {
    const AssetEntryPointer entry = AppearanceData.GetAssetEntry(type);
    // An asset that needs a VIP level has no price here.
    // CustomizationSession::GetFirstUnpaidVipAssetLevel reports it instead.
    const bool isForSale = entry && !IsUnlocked(*entry) && GetVIPLevelForAssetID(entry->Id) == 0;
    return isForSale ? entry->TotalPrice() : ItemIdCounts();
}

std::vector<AssetEntryPointer> CustomizationWrapper::GetLockedAssets() const {
    std::vector<AssetEntryPointer> locked;
    // Includes assets that need a VIP level, unlike the price above. Empty slots and assets that
    // unlock by themselves are passed over.
    for (const auto& [type, entry] : AppearanceData.Assets())
        if (entry && !entry->AutoUnlock && !IsUnlocked(*entry)) locked.push_back(entry);
    return locked;
}

std::vector<std::int32_t> CustomizationWrapper::GetLockedAssetIDs() const {
    std::vector<std::int32_t> ids;
    for (const AssetEntryPointer& entry : GetLockedAssets())
        ids.push_back(entry->Id);
    return ids;
}

}
