/*
 * Computes what gym items earn, cost and sell for, and how their tiers follow one another. Rows
 * that share a Name are the tiers of one item, and the ItemGSI methods find upgrades and their
 * prices through that name. For prestige, YieldOf combines the bonuses into an hourly rate and a
 * limit, from which Regenerate, TimeToFull and the other prestige functions get their results.
 */
#include "shared/tables/ItemGSI.h"

#include "base/core/CustomDate.h"
#include "base/core/Numbers.h"
#include "base/core/Text.h"
#include "shared/tables/CohortOverrideGSI.h"
#include "shared/tables/GameEventPerksGSI.h"

namespace tolvex {

namespace {

// Amount per hour, and the maximum.
struct PrestigeYield {
    double rate;
    double limit;
};

// The VIP, event and manager bonuses add up, and the ad factor multiplies the sum. A rate of 10
// with Vip 20, an event of 50, ManagerPerk 0.1 and AdPerk 2 gives 12 + 5 + 1 = 18, doubled to 36.
// A limit of 100 becomes 360 in the same way.
PrestigeYield YieldOf(const ItemGRSI& item, const PrestigeBonuses& bonuses) {
    double event = 0;
    if (!bonuses.SkipGameEvent && !item.IsDecoration)
        event = item.GetGrid<GameEventPerksGSI>()
                    ->GetValueDuring(GameEventType::ItemPrestigeBoost, GameEventPerksGSI::ItemPrestigeIncreasePercent)
                    .value_or(0);
    // Client and server must use the same order of operations to get the same result.
    const double rate = item.GeneratePrestige;
    const double limit = item.PrestigeLimit;
    return {.rate = (((bonuses.Vip / 100 * rate + rate) + event / 100 * rate) + rate * bonuses.ManagerPerk) *
                    bonuses.AdPerk,
            .limit = (limit * bonuses.ManagerPerk + (event / 100 * limit + (bonuses.Vip / 100 * limit + limit))) *
                     bonuses.AdPerk};
}

// If the device's clock was set back, its time may be before the server's until the next synchronization.
double HoursSince(DateTime moment) {
    return std::max((CustomDate::ServerNow() - moment).TotalHours(), 0.0);
}

}

DESCRIBE(ItemGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, Tier);
    MEMBER(2, TrainingTimeReduce);
    MEMBER(3, Price);
    MEMBER(4, DisplayInShop);
    MEMBER(5, TrainingTypeIds);
    MEMBER(6, ItemCategoryId);
    MEMBER(7, IsDecoration);
    MEMBER(8, GeneratePrestige);
    MEMBER(9, PrestigeLimit);
    MEMBER(10, Name);
    MEMBER(11, SubCategory);
    MEMBER(12, CashMultiplier);
    MEMBER(13, FocusPointsMultiplier);
    MEMBER(14, RerollTokensMultiplier);
    MEMBER(15, CommonDisciplinePointsMultiplier);
    MEMBER(16, EpicDisciplinePointsMultiplier);
    MEMBER(17, LegendaryDisciplinePointsMultiplier);
    MEMBER(18, Size);
    MEMBER(19, UpgradeMultiplier);
}
DESCRIBE(ItemGSI) {
    MEMBER(1, SellPercent);
    MEMBER(2, SellCurrencyId);
}
GRID(ItemGSI);

void ItemGRSI::Override(const CohortOverrideGRSI& change) {
    // The name decides the item's group. GetItemGroupMapping doesn't rebuild a filled cache, so
    // changes must be applied before its first call.
    if (change.Property == "Name") Name = change.StringValue;
    if (change.Property == "GeneratePrestige") GeneratePrestige = change.FloatValue();
    if (change.Property == "PrestigeLimit") PrestigeLimit = change.FloatValue();
    if (change.Property == "Price") Price = change.CountableItems;
}

RowPointer<EquipmentTierGRSI> ItemGRSI::TierGRSI() const {
    return GetGrid<EquipmentTierGSI>()->Get(Tier);
}

std::int32_t ItemGRSI::UpgradeTime() const {
    const auto tier = TierGRSI();
    return tier ? Numbers::Saturate<std::int32_t>(UpgradeMultiplier * tier->UpgradeTimeSeconds) : 0;
}

const ItemGSI::Groups& ItemGSI::GetItemGroupMapping() const {
    if (!cachedItemGroupMapping.empty()) return cachedItemGroupMapping;
    for (const auto& [key, row] : Values())
        cachedItemGroupMapping[row->Name].push_back(row.get());
    // GetMaxTierOfItem relies on this order, because it takes the last element as the highest
    // tier.
    for (auto& [name, tiers] : cachedItemGroupMapping)
        std::ranges::stable_sort(tiers, {}, &ItemGRSI::Tier);
    return cachedItemGroupMapping;
}

std::vector<RowPointer<ItemGRSI>> ItemGSI::GetItemsByName(std::string_view name) const {
    std::vector<RowPointer<ItemGRSI>> items;
    for (const auto& [key, row] : Values())
        if (row->Name == name) items.push_back(row);
    return items;
}

std::vector<RowPointer<ItemGRSI>> ItemGSI::GetTierItemsByName(int tier, std::string_view name) const {
    auto items = GetItemsByName(name);
    std::erase_if(items, [&](const auto& item) { return item->Tier != tier; });
    return items;
}

int ItemGSI::GetMaxTierOfItem(std::string_view groupName) const {
    const auto& groups = GetItemGroupMapping();
    const auto group = groups.find(groupName);
    // A group has at least one row, so back is valid. With 1 for an unknown name, CanUpgradeItem
    // refuses an item of tier 1 or above.
    return group == groups.end() ? 1 : group->second.back()->Tier;
}

bool ItemGSI::CanUpgradeItem(std::string_view groupName, int itemCurrentTier, int gymCurrentTier) const {
    return itemCurrentTier < gymCurrentTier && itemCurrentTier < GetMaxTierOfItem(groupName);
}

bool ItemGSI::MoreThanOneItemInGroup(const ItemGRSI& item) const {
    return GetItemsByName(item.Name).size() > 1;
}

RowPointer<ItemGRSI> ItemGSI::GetNextUpgradeItem(const ItemGRSI& item) const {
    // Without this, unrelated items without a name would count as tiers of each other.
    if (Text::IsBlank(item.Name)) return nullptr;
    // A gap in the tiers ends the chain: from tier 2, only tier 3 is found, not tier 4.
    return First([&](const ItemGRSI& other) { return other.Name == item.Name && other.Tier == item.Tier + 1; });
}

std::optional<ItemIdCounts> ItemGSI::GetTotalUpgradePrice(std::int16_t key) const {
    const auto item = Get(key);
    if (!item) return std::nullopt;
    if (item->Tier == 1) return item->Price;
    ItemIdCounts total;
    // With prices of 100, 200 and 400 for tiers 1 to 3, tier 3 gives 300, without its own 400.
    for (const auto& lower : GetItemsByName(item->Name))
        if (lower->Tier < item->Tier) ItemIdCountArrayExt::AddTo(total, lower->Price);
    return total;
}

std::int32_t ItemGRSIExt::Regenerate(const ItemGRSI& item, DateTime generatedAt, const PrestigeBonuses& bonuses) {
    const PrestigeYield yield = YieldOf(item, bonuses);
    // At 36 per hour with a limit of 360, 5 hours give 180 and 20 hours give 360.
    return Numbers::Saturate<std::int32_t>(std::min(yield.rate * HoursSince(generatedAt), yield.limit));
}

double ItemGRSIExt::GetPrestigePerHour(const ItemGRSI& item, const PrestigeBonuses& bonuses) {
    return YieldOf(item, bonuses).rate;
}

std::int32_t ItemGRSIExt::GetPrestigeLimit(const ItemGRSI& item, const PrestigeBonuses& bonuses) {
    return Numbers::Saturate<std::int32_t>(YieldOf(item, bonuses).limit);
}

TimeSpan ItemGRSIExt::TimeToFull(const ItemGRSI& item, DateTime generatedAt, const PrestigeBonuses& bonuses) {
    const PrestigeYield yield = YieldOf(item, bonuses);
    const double remaining = yield.limit - yield.rate * HoursSince(generatedAt);
    // A full item needs no time, and neither does one with a limit of 0.
    if (remaining <= 0) return {};
    constexpr double ticksPerHour = 3600.0 * TimeSpan::TicksPerSecond;
    // With 180 left at 36 per hour, the result is 5 hours. A rate of 0 never fills the item, so it
    // gets the maximum, which also avoids dividing by zero.
    return {yield.rate > 0 ? Numbers::Saturate<std::int64_t>(remaining / yield.rate * ticksPerHour) : INT64_MAX};
}

ItemIdCounts ItemGRSIExt::GetPrice(const ItemGRSI& item, const PerkLevels& perkLevels) {
    if (item.IsDecoration) return item.Price;
    const float discount = ManagerPerksHelper::GetPerkLevelModifier(perkLevels, ManagerPerks::perk_dealmaker);
    return ItemIdCountArrayExt::MultiplyBy(item.Price, 1 - discount, CurrencyType::Cash);
}

ItemIdCount ItemGRSIExt::GetSellPrice(const ItemGRSI& item) {
    const auto items = item.GetGrid<ItemGSI>();
    const auto price = std::ranges::find(item.Price, items->SellCurrencyId, &ItemIdCount::ItemId);
    // Widened to 64 bits before multiplying, so a large price can't overflow. At 30 percent, 250
    // gives 75, while 3 gives 0, which the next line raises to 1.
    const std::int64_t count = price == item.Price.end() ? 0 : std::int64_t{price->Count} * items->SellPercent / 100;
    return {items->SellCurrencyId, Numbers::Saturate<std::int32_t>(std::max(count, std::int64_t{1}))};
}

}
