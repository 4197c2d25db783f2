/*
 * Opens the agreement popup for a player who has already started the game, and wipes the local
 * data if its last callback runs.
 */
#include "client/startup/LegalDocuments.h"

#include "base/engine/Preferences.h"
#include "client/screens/PopupSystem.h"
#include "client/startup/ApplicationController.h"
#include "client/startup/CredentialsManager.h"
#include "client/startup/GameManager.h"
#include "client/startup/views/UserAgreementPopup.h"

namespace tolvex {

namespace {

// Preferences are deleted after the logouts, so that nothing a logout stores there remains.
// Quitting comes last.
void ForgetPlayer() {
    GameManager::CleanLocalData();
    for (ICredential* const credential : CredentialsManager::AvailableCredentials())
        credential->Logout();
    Preferences::Get().DeleteAll();
    ApplicationController::QuitApplication();
}

}

void ShowLegalDocuments() {
    auto* const popup = PopupSystem::Instance().PreparePopup<UserAgreementPopup>();
    // A popup that is already active keeps its callbacks.
    if (popup && !popup->IsActive()) popup->Init({}, &ApplicationController::QuitApplication, &ForgetPlayer);
}

}
