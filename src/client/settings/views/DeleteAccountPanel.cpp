/*
 * Deletes the player's gym in steps. Refresh draws a code, the input handler unlocks the confirm
 * button once the code is typed, and confirming loads the list of worlds before it sends the
 * request. That order matters, because HandleDeleted searches the user's worlds for another gym to
 * continue in. If the list or the request fails, a message appears and the stored login stays as
 * it is.
 */
#include "client/settings/views/DeleteAccountPanel.h"

#include "base/core/Log.h"
#include "base/core/TypedDigits.h"
#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/Markup.h"
#include "base/ui/TextInput.h"
#include "client/link/Ask.h"
#include "client/link/OperationErrorHandler.h"
#include "client/player/UserController.h"
#include "client/player/UserInfo.h"
#include "client/screens/PopupSystem.h"
#include "client/settings/AccountLink.h"
#include "client/settings/TypedCode.h"
#include "shared/enums/CustomErrorCode.h"
#include "shared/messages/Account.h"
#include "shared/messages/Operations.h"
#include "texts/Common.h"
#include "texts/Settings.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(DeleteAccountPanel, PopupPanel) {
    FIELDS(managerNameLabel, gymNameLabel, userID, serverName, code, codeInput, confirmButton);
    HANDLERS(OnCodeInputValueChanged, OnConfirmAccountDeletion);
}

void DeleteAccountPanel::Refresh() {
    const UserInfo& user = *UserController::User();
    managerNameLabel->SetText(ui::Markup::Escape(user.ManagerName));
    gymNameLabel->SetText(ui::Markup::Escape(user.GymName));
    userID->SetText(Screens_Settings::UserID(user.Id));
    serverName->SetText(Game_Common::ServerName(UserController::CurrentOrLastUserWorld()));
    // Each Refresh draws a new code, so digits typed for an earlier one no longer count.
    confirmationCode = TypedCode::Draw();
    code->SetText(TypedCode::Spaced(confirmationCode));
    codeInput->SetValue("");
    // Locks the button for the emptied input, without relying on SetValue to report a change.
    OnCodeInputValueChanged();
}

void DeleteAccountPanel::OnCodeInputValueChanged() {
    // The label shows the code spaced out, but the comparison uses the code as it was drawn.
    confirmButton->SetInteractable(TypedDigits(codeInput->Value()) == confirmationCode);
}

// The player's gyms in other worlds must be known: they decide where the player continues.
void DeleteAccountPanel::OnConfirmAccountDeletion() {
    // The callback holds the cover, so it lasts until the callback is gone, not just until this
    // method returns. A null list means loading failed, and then nothing is deleted.
    const auto loaded = [this, cover = PopupSystem::Instance().CoverWithLoading()](const UserController::Worlds* list) {
        list ? Delete() : PopupSystem::Instance().ShowMessagePopup(Screens_Popup_DeleteAccount::DeleteFailed);
    };
    UserController::GetAvailableWorldsList({this, loaded});
}

void DeleteAccountPanel::Delete() {
    const auto failed = [this](std::int16_t errorCode) {
        Log::e("Deleting account failed! Error code: " + std::to_string(errorCode));
        PopupSystem::Instance().ShowMessagePopup(
            OperationErrorHandler::GetErrorMessage(errorCode, CustomErrorCode::ResetGameDataFailed,
                                                   Screens_Popup_DeleteAccount::DeleteFailed),
            {this, [this] { Hide(); }});
    };
    Ask(Operations::ResetGameDataOp, {.UserId = UserController::CurrentOrLastUserID()},
        {.answered = {this, [this](const ResetGameDataResponse&) { HandleDeleted(); }},
         .failed = {this, failed},
         .failure = Failure::IsSilent});
}

void DeleteAccountPanel::HandleDeleted() {
    Log::i("Deleting account successful!");
    const UserInfo& user = *UserController::User();
    const auto& worlds = user.AvailableWorlds();
    // Takes the first world with a gym that isn't the deleted one, which may still be listed. With
    // user ID 41 and worlds holding 0, 41 and 57, it skips 0 (no gym) and 41, and finds 57. With
    // only 0 and 41 it finds none, and the login is forgotten.
    const auto other =
        std::ranges::find_if(worlds, [&](const auto& world) { return world->UserId != 0 && world->UserId != user.Id; });
    if (other == worlds.end())
        AccountLink::ForgetAll();
    else
        UserController::ChangeAuthWorld((*other)->Name); // the same login opens the player's gym there
    PopupSystem::Instance().ShowMessagePopup(Screens_Popup_DeleteAccount::DeleteSuccessful,
                                             &AccountLink::Reauthenticate);
}

}
