/*
 * Offers a guest or an e-mail login and reports the choice only after that login has succeeded. A
 * button leads through LoginWithCredential to HandleLogin, which either closes the popup or
 * releases the buttons for another try. An empty `onClose` stands for the start of the game: it
 * makes the guest button the main one, hides the close button and is passed on to the login.
 */
#include "client/startup/views/SelectLoginTypePopup.h"

#include "base/ui/Panel.h"
#include "client/screens/PopupSystem.h"
#include "client/startup/CredentialsManager.h"
#include "client/widgets/ButtonText.h"
#include "texts/Startup.h"

namespace tolvex {

DESCRIBE(SelectLoginTypePopup, PopupPanel) {
    FIELDS(guestButton, emailSignInButton, closeButton);
    HANDLERS(OnGuestButtonClicked, OnEmailButtonClicked, OnCloseClicked);
}

namespace {

constexpr int DepthOverSplash = 10001;

}

void SelectLoginTypePopup::Open(const Delegate<LoginInfoKind>& onSelected, Place place, const Delegate<>& onClose) {
    auto* const popup = PopupSystem::Instance().PreparePopup<SelectLoginTypePopup>();
    if (!popup) return;
    // A successful login and a close both leave the lock set. Without this reset, a popup that is
    // shown again would ignore its buttons.
    popup->loginButtonPressedSpamLock = false;
    popup->onSelected = onSelected;
    popup->onClose = onClose;
    if (place == Place::OverSplash) popup->GetComponent<ui::Panel>()->SetDepth(DepthOverSplash);
    popup->Show();
    const ICredential* const email = CredentialsManager::GetCredentialKind(LoginInfoKind::Email);
    // The e-mail credential may be missing altogether, which hides the button just as an
    // unavailable one does.
    popup->emailSignInButton->Object().SetActive(email && email->IsAvailable());
    // During the game, the player wants another login than the guest's.
    SetButtonIsMain(*popup->guestButton, !onClose);
    SetButtonIsMain(*popup->emailSignInButton, static_cast<bool>(onClose));
    popup->closeButton->SetActive(static_cast<bool>(onClose));
}

void SelectLoginTypePopup::LoginWithCredential(LoginInfoKind kind) {
    // Sets the lock and looks at its old value in one step: the first click finds false and goes
    // on, the next ones find true and stop until `HandleLogin` releases it.
    if (std::exchange(loginButtonPressedSpamLock, true)) return;
    const bool isAtStart = !onClose;
    CredentialsManager::Login(kind, {this, [this, kind](bool succeeded) { HandleLogin(kind, succeeded); }}, isAtStart);
}

void SelectLoginTypePopup::HandleLogin(LoginInfoKind kind, bool succeeded) {
    // The e-mail popup shows its own errors, and ends without a login only when the player closes it.
    if (!succeeded && kind == LoginInfoKind::Email) {
        loginButtonPressedSpamLock = false;
        return;
    }
    if (!succeeded) {
        // The lock is released only when the message is answered, so no other login can start
        // behind it.
        return PopupSystem::Instance().ShowMessagePopup(ScriptLocalization::ErrorMessages::AuthenticateFailed,
                                                        {this, [this] { loginButtonPressedSpamLock = false; }});
    }
    // Copied because the popup and its members may be gone after `HideWithDestroy`. The call comes
    // last, so the receiver can open something else without this popup in the way.
    const Delegate<LoginInfoKind> chosen = onSelected;
    HideWithDestroy();
    chosen(kind);
}

// At the start the player must choose, so the popup can't be closed.
void SelectLoginTypePopup::OnCloseClicked() {
    // Shares the lock with the login buttons, so the popup can't be closed during a login or
    // closed twice.
    if (!onClose || std::exchange(loginButtonPressedSpamLock, true)) return;
    const Delegate<> closed = onClose;
    closed();
    HideWithDestroy();
}

}
