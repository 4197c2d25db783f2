#pragma once

#include "client/screens/views/PopupPanel.h"

namespace tolvex {

class BundleContentDisplay;
class RealtimeTimer;
namespace ui {
class Button;
class Label;
}

// The end of all advertisements, offered in place of one. After a moment the player can close it.
class AdRemovalPopup : public PopupPanel {
public:
    void Refresh() override;
    void CloseOnBackButton() override;
    void PurchasePackage();

    DESCRIBED(AdRemovalPopup)

private:
    void ShowCloseButton();

    Ref<ui::Label> productName;
    Ref<ui::Label> description;
    Ref<BundleContentDisplay> contents;
    Ref<ui::Button> buy;
    Ref<RealtimeTimer> timer;
    Ref<SceneObject> closeButton;
};

}
