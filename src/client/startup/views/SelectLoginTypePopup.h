#pragma once

#include "client/screens/views/PopupPanel.h"
#include "shared/enums/LoginInfoKind.h"

namespace tolvex {

namespace ui {
class Button;
}

// The choice of a login type. Types that this device doesn't support are hidden.
class SelectLoginTypePopup : public PopupPanel {
public:
    enum class Place : bool { AmongPopups, OverSplash };

    // `onSelected` is called after a successful login. Without `onClose` the player must choose, and the login becomes
    // the active one.
    static void Open(const Delegate<LoginInfoKind>& onSelected, Place place, const Delegate<>& onClose = {});

    void CloseOnBackButton() override { OnCloseClicked(); }
    void OnGuestButtonClicked() { LoginWithCredential(LoginInfoKind::DeviceId); }
    void OnEmailButtonClicked() { LoginWithCredential(LoginInfoKind::Email); }
    void OnCloseClicked();

    DESCRIBED(SelectLoginTypePopup)

private:
    void LoginWithCredential(LoginInfoKind kind);
    void HandleLogin(LoginInfoKind kind, bool succeeded);

    Ref<ui::Button> guestButton;
    Ref<ui::Button> emailSignInButton;
    Ref<SceneObject> closeButton;
    Delegate<LoginInfoKind> onSelected;
    Delegate<> onClose;
    bool loginButtonPressedSpamLock = false;
};

}
