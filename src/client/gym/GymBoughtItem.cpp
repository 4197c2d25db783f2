#include "client/gym/GymBoughtItem.h"

#include "shared/data/Storage.h"
#include "shared/tables/ItemGSI.h"

namespace tolvex {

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
