/*
 * Holds two copies of a fighter, one as it was at the start and one with the changes so far. Each
 * change edits the second copy and then raises OnChanged, so listeners find the finished state.
 * Prices aren't stored but worked out from the differences between the copies on each call, which
 * is why a reverted change costs nothing. For a new fighter the total is empty, because category
 * prices are waived and clothes aren't among the allowed categories.
 */
#include "client/appearance/CustomizationSession.h"

#include "client/appearance/AppearanceGuru.h"
#include "client/device/assets/AssetsDatabase.h"
#include "shared/data/Storage.h"
#include "shared/tables/CityGSI.h"
#include "shared/tables/CustomizationCategoryCostGSI.h"

#include <algorithm>

namespace tolvex {

namespace {

// Keeps one entry per item: 5 of item A plus 3 of item A and 1 of item B gives 8 of A and 1 of B.
void Add(ItemIdCounts& sum, const ItemIdCounts& more) {
    for (const ItemIdCount& one : more) {
        const auto held = std::ranges::find(sum, one.ItemId, &ItemIdCount::ItemId);
        if (held == sum.end())
            sum.push_back(one);
        else
            held->Count += one.Count;
    }
}

// Any type other than hair yields the beard colour, so callers must make sure that the type is one
// of the two.
Color& ColorOf(AppearanceData& look, AssetEntryType type) {
    return type == AssetEntryType::Hair ? look.HairColor : look.BeardColor;
}

}

// Treat missing hair as a shaved head.
CustomizationSession::CustomizationSession(Customization begin) : start(std::move(begin)) {
    AppearanceData& look = start.who.AppearanceData;
    if (!look.GetAssetEntry(AssetEntryType::Hair)) look.AddOrUpdateAssetCollection(AssetEntryType::Hair, {});
    // Copied only after the hair is settled. Otherwise the two copies could differ at once, and
    // the session would open with a change that nobody made.
    current = start.who;
}

std::vector<AssetEntryType> CustomizationSession::GetAllowedCategoriesForSession() const {
    using enum AssetEntryType;
    std::vector<AssetEntryType> allowed{Hair};
    if (current.IsMale()) allowed.push_back(Beard);
    // New fighters get no choice of clothes or tattoos, so a new man has Hair and Beard only.
    if (!IsRecruitingNewFighter()) allowed.insert(allowed.end(), {Shirt, Pants, Gloves, Tattoo1});
    return allowed;
}

void CustomizationSession::ToggleAssetSelection(AssetEntryType type, std::int32_t id) {
    // Compares with the current look, not the first one: choosing a worn item again empties the
    // slot and doesn't bring back the item worn at the start. RevertAsset does that.
    const bool isWorn = current.AppearanceData.GetAssetEntryID(type) == id;
    current.AppearanceData.AddOrUpdateAssetCollection(type, isWorn ? std::nullopt : std::optional(id));
    OnChanged();
}

void CustomizationSession::ChangeColor(AssetEntryType type, Color color) {
    ColorOf(current.AppearanceData, type) = color;
    OnChanged();
}

void CustomizationSession::ChangeFighterName(std::string first, std::string last) {
    current.FirstName = std::move(first);
    current.LastName = std::move(last);
    OnChanged();
}

void CustomizationSession::ChangeCountry(std::uint8_t nationalityId) {
    current.NationalityId = nationalityId;
    // The city must lie in the chosen country, so the first match in table order is taken. If the
    // country has no city in the table, the old one stays.
    for (const auto& [id, city] : Storage::GetGrid<CityGSI>()->Values()) {
        if (city->NationalityId != nationalityId) continue;
        current.CityId = static_cast<std::int16_t>(id);
        break;
    }
    OnChanged();
}

void CustomizationSession::ChangeCity(std::int16_t cityId) {
    current.CityId = cityId;
    OnChanged();
}

void CustomizationSession::Randomize() {
    current.Randomize();
    OnChanged();
}

void CustomizationSession::RevertAsset(AssetEntryType type) {
    current.AppearanceData.AddOrUpdateAssetCollection(type, start.who.AppearanceData.GetAssetEntryID(type));
    // The colour has to go back too, because a changed colour alone already costs the price of the
    // category.
    if (type == AssetEntryType::Hair || type == AssetEntryType::Beard)
        ColorOf(current.AppearanceData, type) = ColorOf(start.who.AppearanceData, type);
    OnChanged();
}

void CustomizationSession::RevertBasicInfo() {
    current.FirstName = start.who.FirstName;
    current.LastName = start.who.LastName;
    current.NationalityId = start.who.NationalityId;
    current.CityId = start.who.CityId;
    OnChanged();
}

void CustomizationSession::RevertEverything() {
    current = start.who;
    OnChanged();
}

bool CustomizationSession::IsNew(AssetEntryType type) const {
    // An emptied slot counts as new as well. For hair and beard that has a price; for other types
    // AssetTypeCost finds no entry and charges nothing.
    return current.AppearanceData.GetAssetEntryID(type) != start.who.AppearanceData.GetAssetEntryID(type);
}

// Adds the category's price as often as the change was made. Callers also pass a comparison as
// times, which counts as 0 or 1. The result is empty for new fighters and for categories without a
// row.
ItemIdCounts CustomizationSession::ChangePrice(CustomizationCategory category, int times) const {
    const auto row = Storage::GetGrid<CustomizationCategoryCostGSI>()->Get(category);
    ItemIdCounts price;
    for (int i = 0; row && !IsRecruitingNewFighter() && i < times; ++i)
        Add(price, row->Price);
    return price;
}

ItemIdCounts CustomizationSession::GetPriceForCategory(AssetEntryType type) const {
    const AppearanceData& before = start.who.AppearanceData;
    const AppearanceData& now = current.AppearanceData;
    // A new colour counts only if there is hair to see it on, so it is free for an empty slot or a
    // shaved head.
    const auto isColored = [&](Color AppearanceData::* color) {
        const auto style = now.GetAssetEntryID(type);
        return style && style != AppearanceGuru::BaldHead() && !(before.*color == now.*color);
    };
    if (type == AssetEntryType::Hair)
        return ChangePrice(CustomizationCategory::Hair, IsNew(type) || isColored(&AppearanceData::HairColor));
    if (type == AssetEntryType::Beard)
        return ChangePrice(CustomizationCategory::Beard, IsNew(type) || isColored(&AppearanceData::BeardColor));
    return IsNew(type) ? current.AssetTypeCost(type) : ItemIdCounts();
}

ItemIdCounts CustomizationSession::GetPriceForBasicInfo() const {
    const CustomizationWrapper& before = start.who;
    // Each changed name counts: with a price of 100, a new first name costs 100, and new first and
    // last names cost 200.
    ItemIdCounts price = ChangePrice(CustomizationCategory::Name,
                                     (before.FirstName != current.FirstName) + (before.LastName != current.LastName));
    Add(price, ChangePrice(CustomizationCategory::Country, before.NationalityId != current.NationalityId));
    // Charged in addition to the country, so a move abroad that also changes the city pays for
    // both.
    Add(price, ChangePrice(CustomizationCategory::City, before.CityId != current.CityId));
    return price;
}

ItemIdCounts CustomizationSession::GetTotalPrice() const {
    ItemIdCounts price;
    for (const AssetEntryType type : GetAllowedCategoriesForSession())
        Add(price, GetPriceForCategory(type));
    Add(price, GetPriceForBasicInfo());
    return price;
}

std::vector<std::int32_t> CustomizationSession::GetLockedAssetIDs() const {
    std::vector<std::int32_t> ids;
    for (const AssetEntryPointer& entry : current.GetLockedAssets())
        if (IsNew(entry->AssetType)) ids.push_back(entry->Id);
    return ids;
}

std::optional<std::int32_t> CustomizationSession::GetFirstUnpaidVipAssetLevel() const {
    std::optional<std::int32_t> lowest;
    for (const std::int32_t id : GetLockedAssetIDs()) {
        const std::int32_t level = GetVIPLevelForAssetID(id);
        // Level 0 means that no VIP level is needed. The first level found starts the comparison:
        // levels 0, 5 and 3 give 3.
        if (level > 0) lowest = std::min(lowest.value_or(level), level);
    }
    return lowest;
}

}
