#pragma once

#include "client/screens/views/PopupPanel.h"

#include <vector>

namespace tolvex {

class FighterFigure;

// Somebody who wears these things and can be turned.
class AssetPreviewPopup : public PopupOf<std::vector<std::int32_t>> {
public:
    void Refresh() override;
    void Hide() override;

    DESCRIBED(AssetPreviewPopup)

private:
    Ref<FighterFigure> figure;
};

}
