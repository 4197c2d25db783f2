#include "client/gym/GymBoughtItem.h"

#include "shared/data/Storage.h"
#include "shared/tables/ItemGSI.h"

namespace tolvex {

std::optional<GymSpot> GymBoughtItem::Spot() const {
    if (!record->PositionX || !record->PositionY) return std::nullopt;
    return GymSpot{{*record->PositionX, *record->PositionY}, record->Rotation.value_or(0) % 4};
}

bool GymBoughtItem::IsDecoration() const {
    const auto row = Storage::GetGrid<ItemGSI>()->Get(ID());
    return !row || row->TrainingTypeIds.empty();
}

bool GymBoughtItem::ReachedMaximumTier() const {
    const auto items = Storage::GetGrid<ItemGSI>();
    const auto row = items->Get(ID());
    return row && row->Tier >= items->GetMaxTierOfItem(row->Name);
}

}
