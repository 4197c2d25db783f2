#include "client/screens/views/LoadingPopup.h"

#include "base/core/Text.h"
#include "base/ui/Label.h"
#include "base/ui/TweenAlpha.h"

namespace tolvex {

DESCRIBE(LoadingPopup) {
    d.Base<PopupPanel>()
        .Field("loadingLabel", &LoadingPopup::loadingLabel)
        .Field("buttonAction", &LoadingPopup::buttonAction)
        .Field("loadingWheel", &LoadingPopup::loadingWheel)
        .Field("buttonTweener", &LoadingPopup::buttonTweener)
        .Field("tweener", &LoadingPopup::tweener)
        .Handler("OnButtonPressed", &LoadingPopup::OnButtonPressed);
}

void LoadingPopup::ShowLoadingAnimation(const std::string& text, const Delegate<>& action) {
    if (!IsActive()) {
        tweener->SetAndApply(0);
        tweener->PlayForward();
    }
    Show();
    buttonActionDelegate = action;
    buttonAction->SetActive(static_cast<bool>(action));
    if (action) {
        buttonTweener->SetAndApply(0);
        buttonTweener->PlayForward();
    }
    loadingLabel->Object().SetActive(!text.empty());
    loadingLabel->SetText(text);
}

void LoadingPopup::Show() {
    Object().SetActive(true);
}

void LoadingPopup::Hide() {
    if (tweener) {
        tweener->SetAndApply(0);
        tweener->SetEnabled(false);
    }
    PopupPanel::Hide();
}

void LoadingPopup::OnButtonPressed() {
    const Delegate<> action = buttonActionDelegate;
    Hide();
    action();
}

}
