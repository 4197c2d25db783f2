#include "client/devtools/scenes/AnimatedItemBuilder.h"

#include "base/core/Format.h"
#include "base/core/Text.h"
#include "shared/data/Storage.h"
#include "shared/tables/TrainingTypeGSI.h"

namespace tolvex {

RowPointer<ItemGRSI> AnimatedItemBuilder::GetCurrentStorageItem() const {
    return Storage::GetGrid<ItemGSI>()->Get(ItemID);
}

std::optional<std::string> AnimatedItemBuilder::GetCurrentStorageItemAnimationName() const {
    const auto row = GetCurrentStorageItem();
    if (!row) return std::nullopt;
    return Format("{0}_{1}_t{2}_v{3}", ItemID, Text::Replace(row->DisplayName(), " ", ""), row->Tier,
                  Storage::Version());
}

std::map<std::uint8_t, std::string> AnimatedItemBuilder::GetTrainingTypeNames() {
    std::map<std::uint8_t, std::string> names;
    for (const auto& [id, row] : Storage::GetGrid<TrainingTypeGSI>()->Values())
        names.try_emplace(row->SkillId, row->Name());
    return names;
}

}
