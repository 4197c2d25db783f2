#pragma once

#include "base/engine/Component.h"

namespace tolvex {

class IAPData;
class RealtimeTimer;
namespace ui {
class Label;
}

// What a product costs, to press. Where it can't be had, the reason stands in its place.
class PurchaseButton : public Component {
public:
    // A text takes the place of the price. What still waits for its time tells when that has come.
    void Show(const IAPData& iap, const std::string& text, const Delegate<>& onOpened);

    DESCRIBED(PurchaseButton)

private:
    void ShowPrice(const IAPData& iap, const std::string& text);

    Ref<SceneObject> button;
    Ref<ui::Label> price;
    Ref<ui::Label> oldPrice;
    Ref<SceneObject> creditsSign; // beside a price in credits
    Ref<ui::Label> reason;
    Ref<RealtimeTimer> timer; // until it opens, or a subscription ends
};

}
