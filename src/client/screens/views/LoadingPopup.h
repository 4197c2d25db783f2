#pragma once

#include "client/screens/views/PopupPanel.h"

namespace tolvex {

namespace ui {
class Label;
class TweenAlpha;
}

// A spinner shown while the player waits, with a text and an optional cancel button.
class LoadingPopup : public PopupPanel {
public:
    using PopupPanel::Show;
    // An empty text hides the label; an empty action hides the button.
    void ShowLoadingAnimation(const std::string& text = {}, const Delegate<>& buttonAction = {});
    // Not listed by the popup system, and silent.
    void Show() override;
    void Hide() override;
    void OnButtonPressed();
    // The player can't close it.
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
