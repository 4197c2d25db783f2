#include "client/gym/views/StoredItemRow.h"

#include "client/gym/views/GymDesignScreen.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "texts/Common.h"
#include "texts/Gym.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(StoredItemRow) {
    d.Base<ui::ListRow>()
        .Field("picture", &StoredItemRow::picture)
        .Field("tier", &StoredItemRow::tier)
        .Field("amount", &StoredItemRow::amount)
        .Field("upgrading", &StoredItemRow::upgrading)
        .Handler("Tapped", &StoredItemRow::Tapped)
        .Handler("Pressed", &StoredItemRow::Pressed);
}

void StoredItemRow::Fill(const InventoryItemData& data) {
    entry = data;
    picture->Show(entry.StorageID);
    tier->SetText(ScriptLocalization::Game_Item::tier(entry.Items.front()->Tier()));
    amount->SetText(entry.Items.size() < 2 ? std::string()
                                           : "×" + GlobalizationServiceFormatter::NumberToString(entry.Items.size()));
    upgrading->SetActive(
        std::ranges::any_of(entry.Items, [](const auto& item) { return item->ReadyDate().has_value(); }));
}

void StoredItemRow::Tapped() {
    if (auto* const screen = Object().GetComponentInParent<GymDesignScreen>()) screen->TryAutoPositionItem(entry);
}

void StoredItemRow::Pressed() {
    if (auto* const screen = Object().GetComponentInParent<GymDesignScreen>()) screen->InventoryItemPressed(entry);
}

}
