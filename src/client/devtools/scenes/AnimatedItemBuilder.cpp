/*
 * Looks up an item's table row, animation file name and size, and the names of the training types.
 */
#include "client/devtools/scenes/AnimatedItemBuilder.h"

#include "base/core/Format.h"
#include "base/core/Text.h"
#include "base/engine/Template.h"
#include "client/device/resources/AssetsLoader.h"
#include "shared/data/Storage.h"
#include "shared/tables/TrainingTypeGSI.h"

namespace tolvex {

RowPointer<ItemGRSI> AnimatedItemBuilder::GetCurrentStorageItem() const {
    return Storage::GetGrid<ItemGSI>()->Get(ItemID);
}

std::optional<std::string> AnimatedItemBuilder::GetCurrentStorageItemAnimationName() const {
    const auto row = GetCurrentStorageItem();
    if (!row) return std::nullopt;
    // Only spaces are removed from the name; its other characters go into the file name as they
    // are.
    return Format("{0}_{1}_t{2}_v{3}", ItemID, Text::Replace(row->DisplayName(), " ", ""), row->Tier,
                  Storage::Version());
}

std::pair<int, int> AnimatedItemBuilder::GetCells() const {
    const auto item = Template::Get(AssetsLoader::ItemTemplate(ItemID));
    // Without a template a side is 0, while a template that lacks the value counts as 1. std::stoi
    // throws if the text doesn't start with a number.
    const auto cells = [&](const char* side) {
        return item ? std::stoi(item->ValueOf(item->RootName(), side).value_or("1")) : 0;
    };
    return {cells("width"), cells("height")};
}

std::map<std::uint8_t, std::string> AnimatedItemBuilder::GetTrainingTypeNames() {
    std::map<std::uint8_t, std::string> names;
    for (const auto& [id, row] : Storage::GetGrid<TrainingTypeGSI>()->Values())
        names.try_emplace(row->SkillId, row->Name());
    return names;
}

}
