/*
 * Shows the waiting sign for as long as somebody holds a cover. A cover owns a Wait, while the
 * popup keeps only weak pointers in the order of the requests. Hold, the end of a Wait and the
 * cancel button all lead to ShowFirstWait, which fits the sign to the oldest living Wait or hides
 * it.
 */
#include "client/screens/views/LoadingPopup.h"

#include "base/core/MainThread.h"
#include "base/ui/Label.h"
#include "base/ui/TweenAlpha.h"

namespace tolvex {

DESCRIBE(LoadingPopup, PopupPanel) {
    FIELDS(loadingLabel, buttonAction, loadingWheel, buttonTweener, tweener);
    HANDLERS(OnButtonPressed);
}

struct LoadingPopup::Wait {
    Ref<LoadingPopup> sign;
    std::string text;
    Delegate<> givenUp;

    ~Wait() { // on any thread
        // The weak pointer has already expired here, so ShowFirstWait drops this entry. The
        // reference is copied because the Wait may be gone when the call runs.
        MainThread::Run([sign = sign] {
            if (sign) sign->ShowFirstWait();
        });
    }
};

LoadingPopup::Cover LoadingPopup::Hold(const std::string& text, const Delegate<>& givenUp) {
    const std::shared_ptr<const Wait> wait(new Wait{this, text, givenUp});
    waits.push_back(wait);
    ShowFirstWait();
    return wait;
}

void LoadingPopup::ShowFirstWait() {
    std::erase_if(waits, [](const auto& wait) { return wait.expired(); });
    const std::shared_ptr<const Wait> first = waits.empty() ? nullptr : waits.front().lock();
    if (!first) return Hide();
    // Remembered before Show changes it, so the fade and OnShown(true) happen once per appearance
    // and not for each further cover.
    const bool wasHidden = !IsActive();
    if (wasHidden) {
        tweener->SetAndApply(0);
        tweener->PlayForward();
    }
    Show();
    loadingLabel->Object().SetActive(!first->text.empty());
    loadingLabel->SetText(first->text);
    const bool mayGiveUp = static_cast<bool>(first->givenUp);
    if (mayGiveUp && !buttonAction->ActiveSelf()) {
        buttonTweener->SetAndApply(0);
        buttonTweener->PlayForward();
    }
    buttonAction->SetActive(mayGiveUp);
    if (wasHidden) OnShown(true);
}

void LoadingPopup::Show() {
    Object().SetActive(true);
}

void LoadingPopup::Hide() {
    if (!IsActive()) return;
    if (tweener) {
        tweener->SetAndApply(0);
        tweener->SetEnabled(false);
    }
    PopupPanel::Hide();
    OnShown(false);
}

// The request continues, but the player no longer waits for it.
void LoadingPopup::OnButtonPressed() {
    const std::shared_ptr<const Wait> wait = waits.empty() ? nullptr : waits.front().lock();
    if (!wait) return;
    // The requester may still hold its cover, so the entry is removed by hand. The callback comes
    // last and finds the sign already updated for the next wait.
    waits.erase(waits.begin());
    ShowFirstWait();
    wait->givenUp();
}

}
