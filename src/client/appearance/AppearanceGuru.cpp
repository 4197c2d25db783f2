/*
 * Assembles random looks from independent draws of body values, colours and asset IDs. The central
 * function settles skin, sex and weight first, because the weight range and the fitting assets
 * depend on the sex. The functions for a weight class and for a sparring partner work out some of
 * the wanted values and leave the rest to it. Weight limits come from the weight class table, and
 * asset choices from the assets that fit the sex.
 */
#include "client/appearance/AppearanceGuru.h"

#include "client/device/assets/AssetsDatabase.h"
#include "client/foundation/ClientStorageConfig.h"
#include "client/player/DisplayTexts.h"
#include "shared/data/Storage.h"
#include "shared/enums/GenderType.h"
#include "shared/rules/RandomBody.h"
#include "shared/tables/GenderGroupGSI.h"
#include "shared/tables/WeightClassGSI.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

namespace {

// The upper bound is exclusive: Draw(10) gives 0 to 9, so a result can serve as an index into a
// list of that size. The amount must be above 0, which is why DrawAsset leaves early on an empty
// list.
int Draw(std::size_t amount) {
    return CustomRandom::RandomRange(0, static_cast<std::int32_t>(amount));
}

SkinTypes DrawSkin() {
    // Skins are numbered from 1. The + 1 makes the last one drawable, because the upper bound is
    // exclusive.
    return static_cast<SkinTypes>(CustomRandom::RandomRange(1, static_cast<int>(SkinTypes::Nigerian) + 1));
}

std::optional<std::int32_t> DrawAsset(AssetEntryType type, bool isMale) {
    const auto fitting = AssetsDatabase::GetAssetEntries(type, isMale, true);
    if (fitting.empty()) return {};
    return fitting[static_cast<std::size_t>(Draw(fitting.size()))]->Id;
}

}

AppearanceGuru::Range AppearanceGuru::WeightRange(bool isMale) {
    Range range;
    for (const auto& [id, row] : Storage::GetGrid<WeightClassGSI>()->Values()) {
        const auto group = row->GenderGroupGRSI();
        if (!group || group->IsMale != isMale) continue;
        const auto limit = static_cast<float>(row->MaxWeight);
        // A lowest of 0 means that no row has matched yet; a plain minimum would stay at 0. Limits
        // of 57, 66 and 77 give 57 and 77. If no row matches, both ends stay 0.
        range.lowest = range.lowest == 0 ? limit : std::min(range.lowest, limit);
        range.highest = std::max(range.highest, limit);
    }
    return range;
}

std::int32_t AppearanceGuru::BaldHead() {
    return ClientStorageConfig::GetConfigValue<std::int32_t>(ClientConfigType::BaldHeadAssetID);
}

std::uint8_t AppearanceGuru::GetRandomAge() {
    return RandomBody::Age(CustomRandom::Random());
}

std::uint8_t AppearanceGuru::GetRandomHeight() {
    return RandomBody::Height(CustomRandom::Random());
}

float AppearanceGuru::GetRandomWeight(bool isMale) {
    const auto [lowest, highest] = WeightRange(isMale);
    return static_cast<float>(RandomBody::NearMean(CustomRandom::Random(), lowest, highest, isMale ? 90 : 68));
}

std::int32_t AppearanceGuru::GetRandomHairID(bool isMale) {
    // One head in ten is shaved by choice. The same asset stands in when no hair fits, so callers
    // get an ID in either case.
    return Draw(10) < 1 ? BaldHead() : DrawAsset(AssetEntryType::Hair, isMale).value_or(BaldHead());
}

std::optional<std::int32_t> AppearanceGuru::GetRandomBeardID() {
    // Also returns nothing if no beard asset fits.
    return Draw(10) > 0 ? DrawAsset(AssetEntryType::Beard, true) : std::nullopt;
}

AppearanceData AppearanceGuru::GetRandomAppearance(const Wanted& wanted) {
    const SkinTypes skin = wanted.skin ? *wanted.skin : DrawSkin();
    const bool isMale = wanted.isMale ? *wanted.isMale : Draw(2) == 1;
    const float weight = wanted.weight ? *wanted.weight : GetRandomWeight(isMale);
    std::vector<std::int32_t> assets;
    if (wanted.keepingAsset) {
        // Only the IDs are handed on; the map's types aren't needed here.
        for (const auto& [type, id] : *wanted.keepingAsset)
            assets.push_back(id);
    } else {
        assets.push_back(GetRandomHairID(isMale));
        if (const auto beard = isMale ? GetRandomBeardID() : std::nullopt) assets.push_back(*beard);
        if (wanted.addBlackShirt) assets.push_back(memberAssetID);
    }
    // Hair and beard colours are drawn separately and may differ, whereas
    // CustomizationWrapper::Randomize gives both the same colour.
    const Color hair = HairColors::GetRandomColor();
    const Color beard = HairColors::GetRandomColor();
    AppearanceData look(static_cast<std::uint8_t>(skin), weight, isMale, hair, beard, assets);
    look.Height = GetRandomHeight();
    look.Age = GetRandomAge();
    return look;
}

AppearanceData AppearanceGuru::GetRandomAppearanceForWeightClass(std::uint8_t weightClass) {
    const auto classes = Storage::GetGrid<WeightClassGSI>();
    const auto wanted = classes->Get(weightClass);
    // Used when the sex has no lower class: a limit of 57 gives 52, so weights start at 53.
    int low = wanted->MaxWeight - 5;
    // The last matching row wins, so this relies on rows arriving in ascending order of ID and on
    // heavier classes having higher IDs. With limits of 66 and 77, the class up to 77 gets a low
    // of 66 and starts at 67.
    for (const auto& [id, row] : classes->Values())
        if (id < weightClass && row->GenderGroupId == wanted->GenderGroupId) low = row->MaxWeight;
    const int weight = CustomRandom::RandomRange(low + 1, wanted->MaxWeight);
    return GetRandomAppearance({.addBlackShirt = true,
                                .isMale = wanted->GenderGroupId == static_cast<std::uint8_t>(GenderType::Male),
                                .weight = static_cast<float>(weight)});
}

AppearanceData AppearanceGuru::GetSparringPartner(const AppearanceData& fighter) {
    constexpr int skins = static_cast<int>(SkinTypes::Nigerian);
    // Gives any skin but the fighter's own. With 5 skins and a fighter of skin 5, the draw gives 0
    // to 3, the sum 5 to 8, the remainder 0 to 3 and the result 1 to 4.
    const int other = (static_cast<int>(fighter.SkinType) + Draw(skins - 1)) % skins + 1;
    AppearanceData partner = GetRandomAppearance({.addBlackShirt = true,
                                                  .isMale = fighter.IsMale,
                                                  .skin = static_cast<SkinTypes>(other),
                                                  .weight = fighter.Weight});
    // Set afterwards because Wanted has no height. The age stays random.
    partner.Height = fighter.Height;
    return partner;
}

std::int16_t AppearanceGuru::GetFightCategoryPriorityValue(FightCategory category) {
    switch (category) {
    case FightCategory::QuickFightRanked:
        return 1;
    case FightCategory::TeamVsTeam:
        return 2;
    case FightCategory::OfficialTournament:
        return 3;
    default:
        // Categories not listed above get 0 and so come before the listed ones.
        return 0;
    }
}

std::size_t HairColors::GetAmount() {
    return RandomBody::HairColors.size();
}

Color HairColors::GetColor(std::size_t index) {
    // Needs at least one colour, because GetAmount() - 1 would wrap around to a huge index for an
    // empty list.
    return Util::IntToColor(static_cast<std::int32_t>(RandomBody::HairColors[std::min(index, GetAmount() - 1)]));
}

Color HairColors::GetRandomColor() {
    return GetColor(static_cast<std::size_t>(Draw(GetAmount())));
}

}
