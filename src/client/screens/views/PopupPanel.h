#pragma once

#include "base/engine/Component.h"
#include "base/ui/Anchor.h"
#include "client/device/UISound.h"
#include "client/screens/Subject.h"
#include "client/screens/views/ICloseOnBackButton.h"

#include <array>
#include <string>

namespace tolvex {

namespace ui {
class Tween;
}

// The base of all popups. Restores its initial look each time it opens, and tells the popup system when it opens and
// closes. Its template is at GUI/Popups/ and has the name of its class:
//   PopupSystem::Instance().Show(Popups::MemberInfo);
class PopupPanel : public Component, public ICloseOnBackButton {
public:
    bool IsActive() const { return IsAlive() && Object().ActiveSelf(); }

    // Receives the subject before the popup is shown; see PopupOf.
    virtual void SetSubject(const tolvex::Subject&) {}
    // Fills the popup; called each time before it is shown.
    virtual void Refresh() {}

    // The callback runs once, when the popup closes.
    virtual void Show(const Delegate<>& onClose);
    virtual void Show();
    virtual void Hide();
    virtual void HideWithDestroy();
    // Reports the popup as closed while it is still visible.
    void HideWithoutDisabling();
    // Shrinks and fades towards a world position, then hides.
    void HideToTargetPosition(Vector3 position, float hideTime);
    void CloseOnBackButton() override { Hide(); }

    // If false, the popup system counts this popup but raises no events for it.
    bool NotifyPopupSystemWhenOpenedAndClosed() const { return notifyPopupSystemWhenOpenedAndClosed; }
    void SetNotifyPopupSystemWhenOpenedAndClosed(bool value) { notifyPopupSystemWhenOpenedAndClosed = value; }
    bool ShouldBlockOverlays() const { return shouldBlockOverlays; }

    DESCRIBED(PopupPanel)

private:
    bool Close();
    void SaveInitialPopupState();
    void RestoreInitialPopupState();
    void PlayEntrance();
    void CleanTweenAnimations();

    Delegate<> onClose;
    bool notifyPopupSystemWhenOpenedAndClosed = true;
    bool shouldBlockOverlays = true;
    bool isClosing = false;
    UISound soundOnOpening = UISound::Notification;

    struct State {
        Vector3 position;
        Vector3 scale;
        float alpha;
        std::array<ui::Anchor, 4> anchors;
    };
    std::optional<State> initialState;
    std::vector<Ref<Component>> hideTweeners;
    // Animations that the template starts automatically.
    std::vector<Ref<ui::Tween>> entrance;
};

// A popup about something, which the caller of Show provides:
//   class CurrencyInfoPopup : public PopupOf<CurrencyType> { void Refresh() override { … NameOf(Subject()) … } };
//   PopupSystem::Instance().Show(Popups::CurrencyInfoPopup, CurrencyType::Cash);
template<class T>
class PopupOf : public PopupPanel {
public:
    const T& Subject() const { return subject; }
    void SetSubject(const tolvex::Subject& given) override { subject = given.As<T>(); }

private:
    T subject{}; // Shown() also runs while the template is made, before there is a subject
};

}
