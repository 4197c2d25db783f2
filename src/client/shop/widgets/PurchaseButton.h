#pragma once

#include "base/engine/Component.h"

namespace tolvex {

class IAPData;
class RealtimeTimer;
namespace ui {
class Label;
}

// A button with the product's price. If the product isn't available, the reason is shown instead.
class PurchaseButton : public Component {
public:
    // `text` replaces the price. A product that isn't available yet shows a countdown to `onOpened`.
    void Show(const IAPData& iap, const std::string& text, const Delegate<>& onOpened);
    // For a bought product whose contents still wait.
    void ShowCollect();

    DESCRIBED(PurchaseButton)

private:
    void ShowPrice(const IAPData& iap, const std::string& text);

    Ref<SceneObject> button;
    Ref<ui::Label> price;
    Ref<SceneObject> creditsSign; // for a price in credits
    Ref<ui::Label> reason;
    Ref<RealtimeTimer> timer; // until the product becomes available, or a subscription ends
};

}
