#pragma once

#include "client/screens/views/PopupPanel.h"

namespace tolvex {

class BundleContentDisplay;
class IAPData;
class RealtimeTimer;
namespace ui {
class Button;
class Label;
}

// Offers the removal of all advertisements instead of showing one. The player can close it after a moment.
class AdRemovalPopup : public PopupPanel {
public:
    void Refresh() override;
    void Shown() override;
    void Hidden() override;
    void CloseOnBackButton() override;
    void PurchasePackage();

    DESCRIBED(AdRemovalPopup)

private:
    void ShowCloseButton();
    void HandlePurchased(const std::shared_ptr<IAPData>& iap);

    Ref<ui::Label> productName;
    Ref<ui::Label> description;
    Ref<BundleContentDisplay> contents;
    Ref<ui::Button> buy;
    Ref<RealtimeTimer> timer;
    Ref<SceneObject> closeButton;
};

}
