/*
 * Chooses and orders what the gym shop offers, and answers whether an item is locked and how many
 * the player owns. Offered filters the item table, keeps the lowest tier found and sorts by
 * tuples, in which false comes before true. The player's gym tier matters only while purchase
 * gating is on.
 */
#include "client/gym/ShopItem.h"

#include "client/device/resources/AssetsLoader.h"
#include "client/foundation/ClientStorageConfig.h"
#include "client/gym/Gym.h"
#include "client/gym/ItemGSIExt.h"
#include "client/player/UserController.h"
#include "client/player/UserGymData.h"
#include "client/player/UserInfo.h"
#include "shared/data/Storage.h"
#include "shared/rules/ConfigHelper.h"

#include <algorithm>
#include <tuple>

namespace tolvex {

namespace {

// 0 stands for a currency in which the item has no price; the sort keys rely on that.
std::int32_t PriceIn(CurrencyType currency, const ItemGRSI& item) {
    for (const ItemIdCount& price : ItemGSIExt::GetItemPrice(item))
        if (price.CurrencyType() == currency) return price.Count;
    return 0;
}

bool IsGated() {
    return !UserController::User()->IsPurchaseGatingDisabled();
}

auto OrderOfDecoration(const ShopItem& item) {
    const std::int32_t cash = PriceIn(CurrencyType::Cash, *item.Row);
    // Plants with a cash price go last. Within a subcategory, cash prices come first, ascending,
    // then items without one by credits: cash 5, cash 20, credits 100.
    return std::tuple(item.Row->SubCategory == ItemSubcategory::Plant && cash > 0, item.Row->SubCategory, cash == 0,
                      cash, PriceIn(CurrencyType::Credits, *item.Row));
}

auto OrderOfEquipment(const ShopItem& item) {
    const int highest = IsGated() ? UserController::UserGymData()->HighestGymTier() : 0;
    // Items without a credits price count as 0 and so precede those with one; cash decides among
    // them.
    return std::tuple(item.Row->Tier > highest, PriceIn(CurrencyType::Credits, *item.Row),
                      PriceIn(CurrencyType::Cash, *item.Row), item.Row->Tier);
}

}

std::vector<ShopItem> ShopItem::Offered(ItemCategory category) {
    std::vector<ShopItem> offered;
    for (const auto& [id, row] : Storage::GetGrid<ItemGSI>()->Values())
        if (row->DisplayInShop && row->ItemCategory() == category && AssetsLoader::ContainsItem(id))
            offered.push_back({id, row});
    // The minimum below must not be taken of an empty range.
    if (offered.empty()) return offered;
    const int first = std::ranges::min(offered, {}, [](const ShopItem& item) { return item.Row->Tier; }).Row->Tier;
    std::erase_if(offered, [&](const ShopItem& item) { return item.Row->Tier != first || item.Row->Name.empty(); });
    if (category == ItemCategory::Misc)
        std::ranges::stable_sort(offered, {}, OrderOfDecoration);
    else
        std::ranges::stable_sort(offered, {}, OrderOfEquipment);
    return offered;
}

int ShopItem::RingTier() {
    return ClientStorageConfig::GetConfigValue<std::uint8_t>(ClientConfigType::RingsAreUnlockedAtGymTier);
}

bool ShopItem::IsEquipmentLocked(const ItemGRSI& item) {
    return IsGated() && item.ItemCategory() == ItemCategory::Rings &&
           UserController::UserGymData()->HighestGymTier() < RingTier();
}

int ShopItem::CountOwned(const ItemGRSI& item) {
    int owned = 0;
    for (const auto& [id, bought] : Gym::Current()->Items()) {
        // Tiers of one item are matched by name; an item without a row isn't counted.
        const auto row = bought->ItemGRSI();
        owned += row && row->Name == item.Name ? 1 : 0;
    }
    return owned;
}

int ShopItem::MostOwned() {
    return ConfigHelper::GetInt(ConfigTypes::max_amount_of_each_training_item);
}

}
