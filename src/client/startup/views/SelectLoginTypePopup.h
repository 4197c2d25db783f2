#pragma once

#include "client/screens/views/PopupPanel.h"
#include "shared/enums/LoginInfoKind.h"

namespace tolvex {

namespace ui {
class Button;
}

// How the player wants to be known. A way that this device does not offer is not shown.
class SelectLoginTypePopup : public PopupPanel {
public:
    enum class Place : bool { AmongPopups, OverSplash };

    // `onSelected` hears the kind once its login has worked and is the active one. Without `onClose` the player has to
    // choose.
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
