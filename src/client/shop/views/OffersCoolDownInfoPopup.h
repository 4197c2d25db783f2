#pragma once

#include "client/screens/views/PopupPanel.h"

namespace tolvex {

namespace ui {
class Label;
}

// Tells developers what would be offered next, and what stands in its way.
class OffersCoolDownInfoPopup : public PopupPanel {
public:
    void Refresh() override;
    // The next one comes at once.
    void ShowNextPressed();

    DESCRIBED(OffersCoolDownInfoPopup)

private:
    Ref<ui::Label> state;
};

// The way to it, for those who may.
class OffersInfoButton : public Component {
public:
    void OnClick();
    void Started() override;

    DESCRIBED(OffersInfoButton)
};

}
