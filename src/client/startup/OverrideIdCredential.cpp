#include "client/startup/OverrideIdCredential.h"

#include "client/link/VekServerSetupFactory.h"
#include "client/player/UserController.h"
#include "client/startup/AccountManager.h"
#include "client/startup/CredentialsManager.h"

namespace tolvex {

namespace {

// Administrators must prove their identity with the server's secret.
std::string Proof(const std::string& id) {
    const std::string& secret = DeploymentSettings::Current().administratorSecret;
    return secret.empty() ? id : secret;
}

}

// The server identifies the account by its ID and login type. An e-mail address also needs a token.
tolvex::LoginInfoKind OverrideIdCredential::LoginInfoKind() const {
    const tolvex::LoginInfoKind active = CredentialsManager::ActiveInfoKind();
    return active == tolvex::LoginInfoKind::Email ? tolvex::LoginInfoKind::DeviceId : active;
}

std::string OverrideIdCredential::Token() const {
    return AccountManager::CustomSocialIDString();
}

AuthData OverrideIdCredential::Auth() const {
    return {.LoginInfoKind = LoginInfoKind(),
            .DeviceId = Token(),
            .LoginId = Token(),
            .AccessToken = Proof(Token()),
            .Uuid{AuthData::Empty},
            .AdditionalData{AuthData::Empty},
            .World = UserController::AuthWorld()};
}

}
