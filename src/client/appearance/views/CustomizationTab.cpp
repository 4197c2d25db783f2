#include "client/appearance/views/CustomizationTab.h"

namespace tolvex {

DESCRIBE(CustomizationTab) {
    d.Base<ui::ListRow>().Field("icon", &CustomizationTab::icon).Field("dot", &CustomizationTab::dot);
}

const char* CustomizationTab::SignOf(std::optional<AssetEntryType> type) {
    switch (type.value_or(AssetEntryType::EnterAnimation)) {
    case AssetEntryType::Hair:
        return "Hair";
    case AssetEntryType::Beard:
        return "Beard";
    case AssetEntryType::Shirt:
        return "Shirt";
    case AssetEntryType::Pants:
        return "Shorts";
    case AssetEntryType::Gloves:
        return "Gloves";
    case AssetEntryType::Tattoo1:
        return "Palette";
    default:
        return "Edit";
    }
}

void CustomizationTab::Fill(const CustomizationKind& kind) {
    icon->SetSpriteName(SignOf(kind.type));
    dot->SetActive(kind.isChanged);
}

void CustomizationTab::ShowChosen(bool isChosen) {
    icon->SetColor(ui::Ink::Named(isChosen ? "ground" : "text"));
}

}
