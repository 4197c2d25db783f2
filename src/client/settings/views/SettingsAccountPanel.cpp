/*
 * Shows whether the account has an email login and offers to link it, sign out, connect another
 * device, delete the gym or wipe local data. Refresh derives the whole view from the current
 * state, so it simply runs again after a login, a logout or an update of the joined socials. It
 * ends by placing the highlight, which depends on the options it has just shown or hidden. Shown
 * and Hidden add and remove the subscription that keeps an open panel up to date.
 */
#include "client/settings/views/SettingsAccountPanel.h"

#include "base/ui/Ink.h"
#include "base/ui/Label.h"
#include "base/ui/Markup.h"
#include "base/ui/Widget.h"
#include "client/appearance/IconManager.h"
#include "client/foundation/Constant.h"
#include "client/gym/Gym.h"
#include "client/player/UserBonuses.h"
#include "client/player/UserController.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreenElementsHelper.h"
#include "client/settings/AccountLink.h"
#include "client/settings/Screens.h"
#include "client/startup/CredentialsManager.h"
#include "client/startup/GameManager.h"
#include "client/startup/OwnMachine.h"
#include "client/widgets/Screens.h"
#include "texts/Popups.h"
#include "texts/Settings.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(SettingsAccountPanel, PopupPanel) {
    FIELDS(why, emailOption, emailState, link, signOut, zazeConnectOption);
    HANDLERS(OnEmailClicked, OnZazeConnectClicked, OnDeleteAccountClicked, ClearIcons, OnWipeLocalData);
}

void SettingsAccountPanel::Refresh() {
    why->SetText(Screens_Settings::WhyLink.Text() + OwnMachine::HowToMove());
    emailOption->SetActive(AccountLink::IsOffered(LoginInfoKind::Email));
    const bool isLinked = AccountLink::IsLinked(LoginInfoKind::Email);
    // The credential is looked up only when the email is linked; otherwise there is no login ID to
    // show.
    emailState->SetText(isLinked
                            ? ui::Markup::Escape(CredentialsManager::GetCredentialKind(LoginInfoKind::Email)->LoginId())
                            : Screens_Settings::NotSynced);
    emailState->SetColor(ui::Ink::Named(isLinked ? "good" : "bad"));
    link->SetActive(!isLinked);
    signOut->SetActive(isLinked);
    // The web platform has no links to desktops.
    const TargetPlatform platform = Constant::Platform().currentPlatform;
    const bool isOffered = platform == TargetPlatform::Android || platform == TargetPlatform::iOS;
    zazeConnectOption->SetActive(isOffered &&
                                 !UserController::UserBonuses().GetJoinedSocial(UserAction::LinkZazeAccount));
    // Must come after the options are switched on or off, because it reads which of them are
    // active.
    LightConnection(isLinked);
}

// Lights the connect option if it is shown, otherwise the email option. Nothing is lit if the
// panel wasn't opened to connect, if the chosen row is hidden, or if the email row is chosen but
// already linked.
void SettingsAccountPanel::LightConnection(bool isLinked) {
    // Refresh can run many times while the panel is open; without this, highlights would pile up.
    if (light) light->Object().Destroy();
    const Ref<SceneObject>& row = zazeConnectOption->ActiveSelf() ? zazeConnectOption : emailOption;
    if (!isToConnect || !row->ActiveSelf() || (row == emailOption && isLinked)) return;
    light = ScreenElementsHelper::GetWidgetHighlight(*row->GetComponent<ui::Widget>(), {.widthOffset = 24});
}

// The player may link the account on the other device while this panel is open.
void SettingsAccountPanel::Shown() {
    UserController::UserBonuses().OnJoinedSocialsUpdated += {this, &SettingsAccountPanel::Refresh};
}

void SettingsAccountPanel::Hidden() {
    // The bonuses belong to the user data, which may be gone by the time the panel hides.
    if (UserController::HasUserData())
        UserController::UserBonuses().OnJoinedSocialsUpdated -= {this, &SettingsAccountPanel::Refresh};
}

void SettingsAccountPanel::Hide() {
    if (light) light->Object().Destroy();
    PopupPanel::Hide();
}

void SettingsAccountPanel::OnEmailClicked() {
    const Delegate<> refresh(this, &SettingsAccountPanel::Refresh);
    // One handler serves both directions: a linked email signs out, an unlinked one logs in.
    if (AccountLink::IsLinked(LoginInfoKind::Email)) return AccountLink::Logout(LoginInfoKind::Email, refresh);
    // The result is ignored, since Refresh reads the link state itself.
    AccountLink::Login(LoginInfoKind::Email, {this, [refresh](bool) { refresh(); }});
}

void SettingsAccountPanel::OnZazeConnectClicked() {
    PopupSystem::Instance().Show(Popups::ZazeLinkPopup);
}

void SettingsAccountPanel::OnDeleteAccountClicked() {
    const auto fighters = Gym::Current()->AllFighters();
    // One fighter in such a fight is enough to stop the deletion here. With no fighters the check
    // finds nothing and the panel opens.
    const bool isFighting = std::ranges::any_of(
        fighters, [](const auto& entry) { return entry.second->IsTVTActive() || entry.second->IsLockedInTvTFight(); });
    if (isFighting) return PopupSystem::Instance().ShowMessagePopup(Screens_Popup::CantDeleteAccount);
    PopupSystem::Instance().Show(Popups::DeleteAccountPanel);
}

void SettingsAccountPanel::ClearIcons() {
    PopupSystem::Instance().ShowConfirmationPopup(Screens_Settings::ClearPicturesQuestion,
                                                  &IconManager::DeleteIconsPersistantCache, {}, {.yesNo = true});
}

void SettingsAccountPanel::OnWipeLocalData() {
    PopupSystem::Instance().ShowConfirmationPopup(Screens_Popup::erase_local_data_confim,
                                                  [] { GameManager::CleanLocalData(); }, {}, {.yesNo = true});
}

}
