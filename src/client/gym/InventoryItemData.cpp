#include "client/gym/InventoryItemData.h"

#include "client/gym/Gym.h"

#include <algorithm>

namespace tolvex {

namespace {

GymItemPointer FindItem(std::int64_t boughtId) {
    const Gym* const gym = Gym::Current();
    return gym ? gym->GetBoughtItem(boughtId) : nullptr;
}

}

std::size_t InventoryItemData::GetAvailableCount() const {
    return static_cast<std::size_t>(std::ranges::count_if(BoughtIDs, [](std::int64_t id) {
        const auto item = FindItem(id);
        return item && !item->IsOnGym();
    }));
}

std::vector<std::int64_t> InventoryItemData::GetEliteItems() const {
    std::vector<std::int64_t> elite = BoughtIDs;
    std::erase_if(elite, [](std::int64_t id) {
        const auto item = FindItem(id);
        return !item || item->IsDecoration() || !item->ReachedMaximumTier();
    });
    return elite;
}

GymItemPointer InventoryItemData::GetFirstGymBoughtItem() const {
    GymItemPointer first;
    const Gym* const gym = Gym::Current();
    if (!gym) return first;
    for (const auto& [id, item] : gym->Items()) {
        if (item->ID() != StorageID || item->IsOnGym()) continue;
        if (item->ReadyDate()) return item;
        if (!first) first = item;
    }
    return first;
}

}
