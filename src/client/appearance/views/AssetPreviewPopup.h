#pragma once

#include "client/screens/views/PopupPanel.h"

#include <vector>

namespace tolvex {

class FighterFigure;

// Shows a person who wears these assets. The player can rotate them.
class AssetPreviewPopup : public PopupOf<std::vector<std::int32_t>> {
public:
    void Refresh() override;
    void Hide() override;

    DESCRIBED(AssetPreviewPopup)

private:
    Ref<FighterFigure> figure;
};

}
