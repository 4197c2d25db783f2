/*
 * Asks for both names at once and offers a way back to an older gym. The two fields drive the
 * buttons through CheckButtons, and Apply sends the names when both pass their checks. LinkOld
 * leads elsewhere: to the choice of a world, to another login or to signing out, depending on the
 * worlds list and the active login. The caller's delegate gets true through the main screen after
 * success, and false from OnClose.
 */
#include "client/settings/views/ChooseManagerName.h"

#include "base/ui/Button.h"
#include "client/link/OperationErrorHandler.h"
#include "client/player/UserController.h"
#include "client/player/UserInfo.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/TitleWithCross.h"
#include "client/screens/views/VekBundleScreens.h"
#include "client/settings/AccountLink.h"
#include "client/settings/Screens.h"
#include "client/settings/views/NameField.h"
#include "client/startup/CredentialsManager.h"
#include "client/widgets/AvatarDisplay.h"
#include "shared/rules/NameGuru.h"
#include "texts/Popups.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(ChooseManagerName, VekScreen) {
    FIELDS(avatar, managerField, gymField, suggest, changeButton, linkOld);
    HANDLERS(Apply, Suggest, LinkOld);
}

namespace {

// A missing manager's name marks a new player: it hides the close button and shows the link to an
// old gym.
bool HasNoName() {
    return Names::CurrentOf(NameKind::Manager).empty();
}

}

void ChooseManagerName::Init() {
    managerField->onChange += {this, &ChooseManagerName::CheckButtons};
    gymField->onChange += {this, &ChooseManagerName::CheckButtons};
    avatar->SetTexture(UserController::User()->SelectedAvatarID(), false);
    linkOld->SetActive(HasNoName());
    // Sets the buttons for the initial contents, before either field has reported a change.
    CheckButtons();
    VekScreen::Init();
}

void ChooseManagerName::RefreshScreen() {
    ChangeCrossPanelTitle({});
    // The player can't continue without a name.
    TitleWithCross& bar = BundleScreens()->GetOrCreateTitleWithCross();
    bar.SetBackButtonVisible(false);
    bar.SetCrossButtonVisible(!HasNoName());
    customCrossButtonAction = {this, &ChooseManagerName::OnClose};
}

void ChooseManagerName::CheckButtons() {
    // One field that takes a suggestion is enough here, while the change button needs both names
    // ready.
    suggest->SetInteractable(managerField->TakesSuggestion() || gymField->TakesSuggestion());
    changeButton->SetInteractable(managerField->IsReady() && gymField->IsReady());
}

void ChooseManagerName::Suggest() {
    // Both names come from one call for the chosen avatar, and each field receives its part.
    const auto [manager, gym] = NameGuru::SuggestNames(UserController::User()->SelectedAvatarID());
    managerField->Suggest(manager);
    gymField->Suggest(gym);
}

void ChooseManagerName::Apply() {
    // The server may have taken the names, but its response was lost.
    const bool isDone = managerField->Name() == Names::CurrentOf(NameKind::Manager) &&
                        gymField->Name() == Names::CurrentOf(NameKind::Gym);
    // Equal names would fail the check as unchanged, so this case must be handled before it.
    if (isDone) return HandleSent(true);
    // If the manager's name fails, the gym's isn't checked, and the player sees one problem at a
    // time.
    if (managerField->Check() && gymField->Check())
        Names::Send(managerField->Name(), gymField->Name(), {this, &ChooseManagerName::HandleSent});
}

void ChooseManagerName::HandleSent(bool succeeded) {
    // The delegate is handed to the main screen instead of being called here; a screen opened
    // without one passes an empty delegate.
    if (succeeded) ScreensManager::Instance().OpenMainScreen(Subject().value_or(Delegate<bool>()));
}

void ChooseManagerName::LinkOld() {
    const auto cover = PopupSystem::Instance().CoverWithLoading();
    const auto loaded = [this, cover](const UserController::Worlds* worlds) {
        // A user id of 0 means that the player has no gym in that world.
        const auto hasGym = [](const auto& world) { return world->UserId != 0; };
        // The current gym is counted too, so 2 means one other gym and opens the choice of a
        // world, while 1 means none. Without a list the player goes on to the logins.
        if (worlds && std::ranges::count_if(*worlds, hasGym) > 1) // besides this one
            PopupSystem::Instance().Show(Popups::WorldChoosePopup);
        else if (CredentialsManager::ActiveLoginInfoKindIsDeviceOrGuest())
            CredentialsManager::ChooseOtherLogin({this, &ChooseManagerName::HandleLogin});
        else
            AccountLink::Logout(CredentialsManager::ActiveInfoKind(), {}); // it was the wrong address
    };
    UserController::GetAvailableWorldsList({this, loaded});
}

// An address without a gym would open a new one.
void ChooseManagerName::HandleLogin(LoginInfoKind kind) {
    // The device is the login already in use, so there is nothing to open.
    if (kind == LoginInfoKind::DeviceId) return;
    const auto cover = PopupSystem::Instance().CoverWithLoading();
    const auto failed = [kind, cover](std::int16_t code) {
        // Linking this login would cost a gym, but signing in costs none.
        if (static_cast<CustomErrorCode>(code) == CustomErrorCode::LinkDeviceFailed) return AccountLink::Open(kind);
        OperationErrorHandler::SimpleMessageShowPopup(code);
    };
    // A null account means that nobody uses this address. It is reported as an error, as opening
    // it would start a new gym.
    const auto found = [kind, failed](const GetAccountInfoResponse* account) {
        account ? AccountLink::Open(kind) : failed(static_cast<std::int16_t>(CustomErrorCode::AppAuthFailedNoUser));
    };
    CredentialsManager::GetAccountInfo(*CredentialsManager::GetCredentialKind(kind), {this, found}, {this, failed});
}

void ChooseManagerName::OnClose() {
    // Copied before the main screen opens, because the subject belongs to the screen being left.
    const Delegate<bool> done = Subject().value_or(Delegate<bool>());
    ScreensManager::Instance().OpenMainScreen();
    done(false);
}

}
