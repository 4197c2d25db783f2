/*
 * Signs a player in with an e-mail address and keeps the resulting identity, a token in
 * CredentialStorage and the address in a player preference. Login creates a SignIn, which opens
 * the popup, asks the server for a code and then has the entered code verified. Success stores the
 * token and address together before the waiting caller is told. The other methods read these two
 * stored values afresh at each call, so they see a login or logout immediately.
 */
#include "client/startup/EmailCredential.h"

#include "client/foundation/PlayerPrefs.h"
#include "client/foundation/Service.h"
#include "client/link/INetworkService.h"
#include "client/link/OperationErrorHandler.h"
#include "client/player/UserController.h"
#include "client/screens/PopupSystem.h"
#include "client/startup/CredentialStorage.h"
#include "client/startup/DeviceIdCredential.h"
#include "client/startup/LocalGameServer.h"
#include "client/startup/LocalUserData.h"
#include "client/startup/views/EmailVerificationPopup.h"
#include "shared/enums/CustomErrorCode.h"
#include "shared/messages/Account.h"
#include "shared/messages/Operations.h"

namespace tolvex {

namespace {

constexpr const char* TokenName = "EmailSignInToken";
const StringPlayerPrefs storedAddress("EmailSignInID");

}

// Lasts from opening the popup until the token arrives or the player closes it.
struct EmailCredential::SignIn : std::enable_shared_from_this<SignIn> {
    explicit SignIn(Completion<bool> done) : done(std::move(done)) {}

    void Begin() {
        popup = PopupSystem::Instance().PreparePopup<EmailVerificationPopup>();
        // Without a popup the player can't enter anything, so the login ends here as failed.
        if (!popup) return done(false);
        // Login keeps no pointer to this object, so the delegates handed to the popup must keep it
        // alive after Begin returns.
        const auto self = shared_from_this();
        popup->Show({self, &SignIn::SendCode}, {self, &SignIn::Verify}, {self, &SignIn::Close});
    }

    void SendCode(const std::string& email) {
        if (popup) popup->UpdateEmailAddress(email);
        const auto self = shared_from_this();
        // Both callbacks capture the cover, so it lasts at least until one of them has dealt with
        // the answer.
        const auto cover = PopupSystem::Instance().CoverWithLoading();
        // An earlier code is still valid, so the player can continue after any response.
        Service::Get<INetworkService>().SendOperationRequest(
            Operations::GetEmailOtpOp, {{}, email, deviceAuth},
            {self,
             [this, email, cover](const GetEmailOtpResponse&) {
                 // The address is noted only now, not when the request is sent, because Verify
                 // must name the address that the code belongs to.
                 address = email;
                 // If a local game server is running, the popup gets the code directly from it.
                 const LocalGameServer* const server = LocalGameServer::Current();
                 if (server && popup) popup->TellCode(server->SentCode());
             }},
            {self, [this, self, email, cover](std::int16_t code) {
                 OperationErrorHandler::SimpleMessageShowPopup(code, {self, [this, email] { address = email; }});
             }});
    }

    void Verify(const std::string& code) {
        const auto self = shared_from_this();
        const auto cover = PopupSystem::Instance().CoverWithLoading();
        Service::Get<INetworkService>().SendOperationRequest(
            Operations::VerifyEmailWithOtpOp, {{}, address, deviceAuth, code},
            {self,
             [this, email = address, cover](const VerifyEmailWithOtpResponse& response) {
                 // The identity is stored first, because whoever waits for the result may read
                 // Token and Auth at once. The email captured when the request was sent is used,
                 // so a later change of address can't be paired with this token.
                 SetIdentity(email, response.EmailToken);
                 done(true);
                 if (popup) popup->Hide();
             }},
            {self, [this, self, cover](std::int16_t error) {
                 // Only a wrong code makes the popup ask again, after the player has closed the
                 // message. Other errors leave the popup as it is.
                 const bool isWrong = error == static_cast<std::int16_t>(CustomErrorCode::VerifyEmailWithOtpFailed);
                 OperationErrorHandler::SimpleMessageShowPopup(error, {self, [this, isWrong] {
                                                                           if (popup && isWrong) popup->AskCode();
                                                                       }});
             }});
    }

    void Close() { done(false); }

    Completion<bool> done;
    Ref<EmailVerificationPopup> popup;
    std::string address; // the address that received the last code
    // Both requests carry the device's auth data, made once per sign-in, so they don't depend on
    // an e-mail token.
    std::string deviceAuth = DeviceIdCredential().Auth().ToString();
};

bool EmailCredential::IsLoggedIn() const {
    // A token without its address, or the reverse, doesn't count as a login.
    return !Token().empty() && !LoginId().empty();
}

void EmailCredential::Login(Completion<bool> onLogin) {
    std::make_shared<SignIn>(std::move(onLogin))->Begin();
}

void EmailCredential::Logout() {
    SetIdentity("", "");
}

void EmailCredential::RegenerateToken(Completion<bool> onGetToken) {
    // A stored identity is reused without asking the server; the popup opens only when the token
    // or the address is missing.
    IsLoggedIn() ? onGetToken(true) : Login(std::move(onGetToken));
}

std::string EmailCredential::Token() const {
    return CredentialStorage::Read(TokenName);
}

std::string EmailCredential::LoginId() const {
    return storedAddress.GetValue().value_or("");
}

void EmailCredential::SetIdentity(const std::string& address, const std::string& token) {
    CredentialStorage::Write(TokenName, token);
    storedAddress.SetValue(address);
}

AuthData EmailCredential::Auth() const {
    return {.LoginInfoKind = LoginInfoKind(),
            .DeviceId = LocalUserData::deviceID(),
            .LoginId = LoginId(),
            .AccessToken = Token(),
            .Uuid{AuthData::Empty},
            .AdditionalData{AuthData::Empty},
            .World = UserController::AuthWorld()};
}

}
