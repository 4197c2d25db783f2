/*
 * Groups the items of the current gym by type for the inventory. Items that `stands` accepts or
 * that belong to another category are left out, and the rest are collected in one entry per table
 * id. Only then are the entries sorted, and the wanted type moves to the front last, so the
 * sorting can't displace it.
 */
#include "client/gym/InventoryItemData.h"

#include "client/gym/Gym.h"
#include "shared/data/Storage.h"
#include "shared/tables/ItemGSI.h"

#include <algorithm>

namespace tolvex {

namespace {

bool BelongsTo(InventoryItemCategory category, const GymBoughtItem& item) {
    if (category == InventoryItemCategory::None) return true;
    // Not a category of the item table but a condition on equipment, so it needs its own case
    // before the ids are compared.
    if (category == InventoryItemCategory::EliteEquipments) return !item.IsDecoration() && item.ReachedMaximumTier();
    const auto row = item.ItemGRSI();
    return row && row->ItemCategoryId == static_cast<std::uint8_t>(category);
}

// A higher purchase id counts as a later purchase.
std::int64_t Newest(const InventoryItemData& entry) {
    std::int64_t newest = 0;
    for (const GymItemPointer& item : entry.Items)
        newest = std::max(newest, item->BoughtID());
    return newest;
}

std::pair<std::string, int> FamilyAndTier(const InventoryItemData& entry) {
    const auto row = Storage::GetGrid<ItemGSI>()->Get(entry.StorageID);
    return row ? std::pair(row->DisplayName(), int(row->Tier)) : std::pair(std::string(), 0);
}

}

std::vector<InventoryItemData> InventoryItemData::InStore(InventoryItemCategory category,
                                                          const std::function<bool(const GymBoughtItem&)>& stands,
                                                          std::int16_t wanted) {
    std::vector<InventoryItemData> entries;
    if (!Gym::Current()) return entries;
    for (const auto& [id, item] : Gym::Current()->Items()) {
        if (stands(*item) || (!BelongsTo(category, *item) && item->ID() != wanted)) continue;
        auto entry = std::ranges::find(entries, item->ID(), &InventoryItemData::StorageID);
        if (entry == entries.end()) entry = entries.insert(entries.end(), {item->ID(), {}});
        entry->Items.insert(item->ReadyDate() ? entry->Items.begin() : entry->Items.end(), item);
    }
    if (category == InventoryItemCategory::None)
        std::ranges::sort(entries, std::greater(), Newest);
    else
        std::ranges::sort(entries, {}, FamilyAndTier);
    // Stable, so the other entries keep the order from above.
    std::ranges::stable_partition(entries, [&](const InventoryItemData& entry) { return entry.StorageID == wanted; });
    return entries;
}

}
