/*
 * Dresses a random person in the assets that the popup was opened with, and takes the figure away
 * when it hides.
 */
#include "client/appearance/views/AssetPreviewPopup.h"

#include "client/appearance/AppearanceGuru.h"
#include "client/appearance/FighterFigure.h"
#include "client/device/assets/AssetsDatabase.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(AssetPreviewPopup, PopupPanel) {
    FIELDS(figure);
}

void AssetPreviewPopup::Refresh() {
    // One asset that men can't wear is enough to show a woman. Unknown ids don't count, and an
    // empty list gives a man.
    const bool isForMen = std::ranges::all_of(Subject(), [](std::int32_t id) {
        const auto entry = AssetsDatabase::GetAssetEntry(id);
        return !entry || entry->IsGenderCompatible(true);
    });
    AppearanceData appearance = AppearanceGuru::GetRandomAppearance({.isMale = isForMen});
    appearance.SetAssetIds(Subject());
    figure->Show(appearance);
}

void AssetPreviewPopup::Hide() {
    PopupPanel::Hide();
    figure->Show(nullptr);
}

}
