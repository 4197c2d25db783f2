#pragma once

#include "client/screens/views/PopupPanel.h"

namespace tolvex {

namespace ui {
class Label;
class TweenAlpha;
}

// A wheel that turns while the player has to wait, with a text and a way out if there is one.
class LoadingPopup : public PopupPanel {
public:
    using PopupPanel::Show;
    // No text hides the label, no action the button.
    void ShowLoadingAnimation(const std::string& text = {}, const Delegate<>& buttonAction = {});
    // The popup system does not list it, and it makes no sound.
    void Show() override;
    void Hide() override;
    void OnButtonPressed();
    // Only what it waits for ends it.
    void CloseOnBackButton() override {}

    ui::TweenAlpha* Tweener() const { return tweener.Get(); }

    DESCRIBED(LoadingPopup)

private:
    Ref<ui::Label> loadingLabel;
    Ref<SceneObject> buttonAction;
    Ref<SceneObject> loadingWheel;
    Ref<ui::TweenAlpha> buttonTweener;
    Ref<ui::TweenAlpha> tweener;
    Delegate<> buttonActionDelegate;
};

}
