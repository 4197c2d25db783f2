/*
 * Holds a person's look and converts it from and to the server's records. The constructors for
 * records pass through the one that takes single values, which hands the asset IDs to SetAssetIds.
 * IDs wait in a list until the catalogue is processed, and Assets then turns them into slot
 * entries. Reads and changes of the slots therefore go through Assets first, also in const
 * methods. The key, the ID list and the comparison are derived from the slots on each call.
 */
#include "client/appearance/AppearanceData.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "client/appearance/AppearanceGuru.h"
#include "client/device/assets/AssetsDatabase.h"
#include "client/player/DisplayTexts.h"
#include "shared/enums/GenderType.h"
#include "shared/messages/Recruiting.h"

#include <algorithm>
#include <utility>

namespace tolvex {

namespace {

// The server's colour maps use the slot's number as their key.
constexpr auto Hair = static_cast<std::uint8_t>(AssetEntryType::Hair);
constexpr auto Beard = static_cast<std::uint8_t>(AssetEntryType::Beard);

// Transparent if no colour was chosen. The eyebrows of bald fighters then have the usual colour for their origin.
Color ColorOf(const OrderedMap<std::uint8_t, std::int32_t>& colors, std::uint8_t slot) {
    const std::int32_t* const found = colors.Find(slot);
    return found ? Util::IntToColor(*found) : Color{0, 0, 0, 0};
}

}

AppearanceData::AppearanceData(std::uint8_t skin, float weight, bool isMale, Color hair, Color beard,
                               std::span<const std::int32_t> assets)
    : IsMale(isMale), Weight(weight), HairColor(hair), BeardColor(beard) {
    SetSkin(skin);
    SetAssetIds(assets);
    // Older versions stored white for shaved heads without a chosen hair colour.
    const bool isWhite = HairColor == Color{1, 1, 1, 1};
    // Searches the IDs passed in, not the slots, which may still be empty because the catalogue
    // isn't loaded. An alpha of 0 marks the colour as not chosen.
    if (isWhite && std::ranges::count(assets, AppearanceGuru::BaldHead()) > 0) HairColor.a = 0;
}

AppearanceData::AppearanceData(const FighterInfoDTO& info)
    : AppearanceData(info.SkinType, info.Weight, info.Gender != static_cast<std::uint8_t>(GenderType::Female),
                     ColorOf(info.AssetColors, Hair), ColorOf(info.AssetColors, Beard), info.AssetIds) {
    Height = info.Height;
    Age = info.Age;
    // The delegated constructor has finished here, so this only adds what it doesn't take.
    SetupAvailableWearableStuff(info.LatestFighterTournamentWin);
}

AppearanceData::AppearanceData(std::int64_t fighterId, const FighterInfoDTO& info) : AppearanceData(info) {
    FighterID = fighterId;
}

// A recruit's look gets no fighter ID and no belts, so AvailableWearableStuff stays empty.
AppearanceData::AppearanceData(const RecruitableFighterDTO& recruit)
    : AppearanceData(recruit.SkinType, recruit.Weight, recruit.Gender == static_cast<std::uint8_t>(GenderType::Male),
                     ColorOf(recruit.CustomAssetColors, Hair), ColorOf(recruit.CustomAssetColors, Beard),
                     recruit.CustomisationAssetIds) {
    Height = recruit.Height;
    Age = recruit.Age;
}

void AppearanceData::SetSkin(std::uint8_t skin) {
    SkinType = static_cast<SkinTypes>(skin);
    // The number comes from a record and may match no known skin. It is then logged and replaced,
    // so SkinType holds a defined value afterwards.
    if (Enumeration::IsDefined(SkinType)) return;
    Log::e(Format("Can't convert to skin type {0}. Using default skin", skin));
    SkinType = SkinTypes::American;
}

std::string AppearanceData::AppearanceUID() const {
    std::string key = Format(
        "{0}_{1:g7}_{2}_{3}_{4}_{5}_{6}_{7}_{8}_{9}_{10}_{11}", static_cast<int>(SkinType), Weight, IsMale ? 1 : 0,
        GetAssetEntryID(AssetEntryType::Hair), GetAssetEntryID(AssetEntryType::Beard), Util::ColorToInt(HairColor),
        Util::ColorToInt(BeardColor), GetAssetEntryID(AssetEntryType::Pants), GetAssetEntryID(AssetEntryType::Shirt),
        GetAssetEntryID(AssetEntryType::Gloves), GetAssetEntryID(AssetEntryType::Tattoo1), StanceID);
    // Added only if at least one is known, so looks without them keep the shorter key. A height of
    // 180 and an age of 25 append "_180_25".
    if (Height != 0 || Age != 0) key += Format("_{0}_{1}", Height, Age);
    return key;
}

const AppearanceData::Slots& AppearanceData::Assets() const {
    // Until the catalogue is processed, the IDs stay in the list and the slots lack them.
    // Afterwards the list is emptied and each ID goes to the slot named by its entry. Later IDs
    // win: of two shirts, the second stays. IDs that the catalogue doesn't contain are dropped.
    if (!waiting.empty() && AssetsDatabase::IsProcessed())
        for (const std::int32_t id : std::exchange(waiting, {}))
            if (const AssetEntryPointer entry = AssetsDatabase::GetAssetEntry(id)) assets[entry->AssetType] = entry;
    return assets;
}

AssetEntryPointer AppearanceData::GetAssetEntry(AssetEntryType type) const {
    const auto found = Assets().find(type);
    return found == assets.end() ? nullptr : found->second;
}

std::optional<std::int32_t> AppearanceData::GetAssetEntryID(AssetEntryType type) const {
    // Null both for a slot that isn't there and for one whose asset isn't in the catalogue.
    const AssetEntryPointer entry = GetAssetEntry(type);
    return entry ? std::optional(entry->Id) : std::nullopt;
}

void AppearanceData::AddOrUpdateAssetCollection(AssetEntryType type, std::optional<std::int32_t> id) {
    // Waiting IDs must reach their slots before the change. Otherwise an older ID for this slot
    // would replace the new asset on a later read.
    Assets();
    if (!id && type == AssetEntryType::Hair) id = AppearanceGuru::BaldHead();
    if (id)
        assets[type] = AssetsDatabase::GetAssetEntry(*id);
    else
        assets.erase(type);
}

void AppearanceData::SetAssetIds(std::span<const std::int32_t> ids) {
    // Appended behind IDs that still wait, so the newer ones win when the slots are filled in
    // order.
    waiting.insert(waiting.end(), ids.begin(), ids.end());
    Assets();
}

std::vector<std::int32_t> AppearanceData::GetAssetIds() const {
    std::vector<std::int32_t> ids;
    // Leaves out slots with a null entry. While the catalogue isn't loaded, waiting IDs are
    // missing here too, and so HasAsset doesn't find them.
    for (const auto& [type, entry] : Assets())
        if (entry) ids.push_back(entry->Id);
    return ids;
}

bool AppearanceData::HasAsset(std::int32_t id) const {
    return std::ranges::count(GetAssetIds(), id) > 0;
}

OrderedMap<std::uint8_t, std::int32_t> AppearanceData::GetColoredAssets() const {
    OrderedMap<std::uint8_t, std::int32_t> colors;
    if (GetAssetEntry(AssetEntryType::Hair)) colors[Hair] = Util::ColorToInt(HairColor);
    // A beard's colour is sent only for men, even if the slot is filled.
    if (IsMale && GetAssetEntry(AssetEntryType::Beard)) colors[Beard] = Util::ColorToInt(BeardColor);
    return colors;
}

void AppearanceData::SetupAvailableWearableStuff(const RecordList<LatestFighterTournamentWinDTO>& wins) {
    // Missing wins say nothing about the fighter, so the present selection stays. A list that is
    // there but empty clears it.
    if (wins.IsMissing()) return;
    AvailableWearableStuff.clear();
    const auto add = [&](std::optional<FightCategory> category) {
        // A category without a matching item adds nothing.
        const auto stuff = category ? GetWearableStuffType(*category) : std::nullopt;
        if (stuff) AvailableWearableStuff.push_back(*stuff);
    };
    std::optional<FightCategory> best;
    std::optional<FightCategory> club;
    for (const auto& win : wins) {
        const FightCategory category = win->FightCategory;
        const auto priority = &AppearanceGuru::GetFightCategoryPriorityValue;
        if (category == FightCategory::FightClub)
            club = category;
        else if (!best || priority(category) < priority(*best))
            best = category;
    }
    add(best);
    add(club);
}

AppearanceData AppearanceData::Clone() const {
    AppearanceData copy = *this;
    copy.FighterID.reset();
    // Slots without an entry aren't copied. IDs that still wait are, so the copy can fill its
    // slots by itself later.
    std::erase_if(copy.assets, [](const auto& slot) { return !slot.second; });
    return copy;
}

bool operator==(const AppearanceData& a, const AppearanceData& b) {
    const auto body = [](const AppearanceData& of) {
        // Colours are compared as the numbers the server stores, so differences lost in that
        // conversion don't count.
        return std::tuple(of.SkinType, of.Weight, of.IsMale, of.Height, of.Age, Util::ColorToInt(of.HairColor),
                          Util::ColorToInt(of.BeardColor));
    };
    if (body(a) != body(b)) return false;
    // Assets fills the waiting slots of both sides first. Entries are then compared by ID, not by
    // pointer, and a null entry counts as 0.
    return std::ranges::equal(a.Assets(), b.Assets(), [](const auto& mine, const auto& yours) {
        const auto id = [](const AssetEntryPointer& entry) { return entry ? entry->Id : 0; };
        return mine.first == yours.first && id(mine.second) == id(yours.second);
    });
}

std::string AppearanceData::ToString() const {
    return Format("SkinType :{0} Weight:{1} IsMale: {2} HairID: {3} BeardID: {4} ShortsID: {5} ShirtID: {6} "
                  "GlovesID: {7} Tattoo1: {8}",
                  SkinType, Weight, IsMale, GetAssetEntryID(AssetEntryType::Hair),
                  GetAssetEntryID(AssetEntryType::Beard), GetAssetEntryID(AssetEntryType::Pants),
                  GetAssetEntryID(AssetEntryType::Shirt), GetAssetEntryID(AssetEntryType::Gloves),
                  GetAssetEntryID(AssetEntryType::Tattoo1));
}

}
