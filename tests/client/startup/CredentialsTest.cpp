/*
 * Drives the client's login and account handling through its popups and checks which account the
 * server then knows. Begin starts the services and CredentialsManager, and StartAgain restarts the
 * game and repeats that, so a test can see which identity outlives a run. Choose presses a button
 * of the login choice, SendCodeTo and TypeCode fill in the email popup, and the answer arrives
 * later in a field that the tests wait for while they step the world. The emailed code is read
 * from a file in the server's folder. Tests that visit another server change the data folder
 * between Restart and Begin.
 */
#include "client/startup/CredentialsManager.h"

#include "base/engine/Preferences.h"
#include "base/engine/Resources.h"
#include "base/ui/TextInput.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/player/UserInfo.h"
#include "client/screens/PopupSystem.h"
#include "client/startup/AccountManager.h"
#include "client/startup/CredentialStorage.h"
#include "client/startup/LocalUserData.h"
#include "client/startup/QuickStart.h"
#include "client/startup/VisitFolder.h"
#include "client/startup/views/EmailVerificationPopup.h"
#include "client/startup/views/SelectLoginTypePopup.h"
#include "shared/messages/Account.h"
#include "shared/messages/ManagerProfile.h"
#include "shared/messages/Operations.h"
#include "support/Folders.h"
#include "support/GameClient.h"

namespace tolvex {
namespace {

namespace fs = std::filesystem;

// A game whose player logs in like a real one.
struct CredentialsTest : GameClient {
    // Empty until ChooseLoginType answers. Nothing here clears it, so a test can wait for it only
    // once.
    std::optional<LoginInfoKind> chosen;

    CredentialsTest() { Begin(); }

    // Opens the preferences in the current data folder, so a test that needs another folder must
    // set it before this call.
    void Begin() {
        VekServiceRegistar::RegisterAndRunAllServices();
        Resources::Get().ReadIndex(InBuild("share/resources.index"));
        Preferences::Get().Open(Application::Get().dataFolder / "preferences.db");
        Storage::LoadStorageData(Files::Read(InBuild("share/data/storage.blob")).value(), 1);
        // The credential is looked up whenever the factory is called, not here, so a login that
        // changes later is used without setting the factory again.
        Service::Get<INetworkService>().AuthStringFactory = [] {
            return CredentialsManager::ActiveCredential().Auth().ToString();
        };
        bool ready = false;
        // Init answers through a delegate. The wait keeps a test from touching the login before
        // that, and keeps the local flag alive while the delegate can still write to it.
        CredentialsManager::Init({this, [&] { ready = true; }});
        EXPECT_TRUE(StepUntil([&] { return ready; }, 1));
    }
    // Tests that enter another server's folder call Restart and Begin themselves, because the
    // folder has to change between the two.
    void StartAgain() {
        Restart();
        Begin();
    }
    // Refreshes first, so the id is that of the login that is active now and not one left from an
    // earlier login. Some tests call it just for this refresh.
    std::int64_t AccountId() {
        RefreshUserInfo();
        return UserController::User()->Id;
    }

    // Path of the main file of a stored value. A second copy is kept in the sibling folder
    // "credentials.copy", which this doesn't cover.
    fs::path Secret(const std::string& name) const { return Application::Get().dataFolder / "credentials" / name; }
    std::string MailedCode() const {
        const auto mail = Files::Read(server.Folder() / "mail.txt").value_or("");
        // Takes the six characters after the last space. In "code 123456\n" that space is at 4, so
        // substr(5, 6) gives "123456" without the line break.
        return mail.empty() ? "" : mail.substr(mail.find_last_of(' ') + 1, 6);
    }

    static PopupSystem& Popups() { return PopupSystem::Instance(); }
    template<class T>
    static T* Shown() {
        // Null both for a popup that doesn't exist and for one that exists but is hidden, so a
        // test needn't tell the two apart.
        T* const popup = Popups().GetPopup<T>();
        return popup && popup->IsActive() ? popup : nullptr;
    }
    // Text of the open message popup, or "" if there is none. Tests use it to ask whether the
    // player was told of an error.
    static std::string Message() {
        const MessagePopup* const popup = Popups().CurrentOpenPopup();
        return popup ? popup->Configuration().Text : "";
    }
    // The button is passed as a member function, so the test runs the popup's own handler. It is
    // called right after ChooseLoginType, which must therefore have shown the popup before it
    // returns.
    void Choose(void (SelectLoginTypePopup::*button)()) {
        CredentialsManager::ChooseLoginType({this, [this](LoginInfoKind kind) { chosen = kind; }});
        std::invoke(button, Shown<SelectLoginTypePopup>());
    }
    void SendCodeTo(const std::string& address) {
        auto* const popup = Shown<EmailVerificationPopup>();
        // Hidden inputs are included so that the positions stay the same whichever step the popup
        // shows: 0 is the address and 1 is the code.
        popup->Object().GetComponentsInChildren<ui::TextInput>(Inactive::Include)[0]->SetValue(address);
        popup->OnConfirmEmailSend();
    }
    void TypeCode(const std::string& code) {
        auto* const popup = Shown<EmailVerificationPopup>();
        popup->Object().GetComponentsInChildren<ui::TextInput>(Inactive::Include)[1]->SetValue(code);
        popup->OnConfirmCodeSend();
    }
    // Returns void because ASSERT_TRUE leaves the function with a plain return.
    void SignInByEmail(const std::string& address) {
        // Without this, the mail of an earlier login would end the wait below at once and its old
        // code would be typed.
        fs::remove(server.Folder() / "mail.txt");
        Choose(&SelectLoginTypePopup::OnEmailButtonClicked);
        SendCodeTo(address);
        // The mail alone isn't enough: the code is typed only after the blocking popup has gone
        // too.
        ASSERT_TRUE(StepUntil([&] { return !MailedCode().empty() && !Popups().IsBlockingPopupActive(); }));
        TypeCode(MailedCode());
        ASSERT_TRUE(StepUntil([&] { return chosen.has_value(); }));
    }
};

TEST_F(CredentialsTest, RecognizesAGuest) {
    // On a new installation the player has to choose a login, although the device login is already
    // the active kind.
    EXPECT_TRUE(CredentialsManager::ShouldForceLogin());
    EXPECT_TRUE(CredentialsManager::ActiveLoginInfoKindIsDeviceOrGuest());
    Choose(&SelectLoginTypePopup::OnGuestButtonClicked);
    // The popup is still open until the answer arrives, so a second click and the back button must
    // both do nothing.
    Shown<SelectLoginTypePopup>()->OnEmailButtonClicked();
    EXPECT_FALSE(Shown<EmailVerificationPopup>()) << "the choice is made";
    Shown<SelectLoginTypePopup>()->CloseOnBackButton();
    ASSERT_TRUE(Shown<SelectLoginTypePopup>()) << "closing the popup would block the start";
    ASSERT_TRUE(StepUntil([&] { return chosen.has_value(); }));
    EXPECT_EQ(chosen, LoginInfoKind::DeviceId);
    EXPECT_FALSE(Shown<SelectLoginTypePopup>());

    const std::int64_t account = AccountId();
    // The identity is as good as a password, so only the user's own account may read the file.
    EXPECT_EQ(fs::status(Secret("DeviceId")).permissions(), fs::perms::owner_read | fs::perms::owner_write);
    StartAgain();
    EXPECT_EQ(AccountId(), account);

    // If the file is damaged, its copy still identifies the player and repairs it.
    const std::string whole = Files::Read(Secret("DeviceId")).value();
    // The damage is wrong content, a file cut off after 20 characters and an empty file. After
    // each start the file must hold exactly its former bytes again, so each round begins with an
    // intact pair.
    for (const std::string& damaged : {std::string("5a|\n"), whole.substr(0, 20), std::string()}) {
        Files::Write(Secret("DeviceId"), damaged);
        StartAgain();
        EXPECT_EQ(AccountId(), account);
        EXPECT_EQ(Files::Read(Secret("DeviceId")), whole);
    }
    // This removes the whole folder, but the copy lies outside it and still identifies the player.
    fs::remove_all(Secret("DeviceId").parent_path());
    StartAgain();
    EXPECT_EQ(AccountId(), account);
}

TEST_F(CredentialsTest, NeverOverwritesAnUnreadableIdentity) {
    const std::int64_t account = AccountId();
    const fs::path copy = Application::Get().dataFolder / "credentials.copy" / "DeviceId";
    // With both the file and its copy damaged, nothing is left to restore the player from.
    Files::Write(Secret("DeviceId"), "5a|\n");
    Files::Write(copy, "");
    StartAgain();
    EXPECT_TRUE(LocalUserData::IsForgotten());
    EXPECT_NE(AccountId(), account);
    // The new identity isn't written over the damaged file by itself, so the old bytes could still
    // be rescued by hand.
    EXPECT_EQ(Files::Read(Secret("DeviceId")), "5a|\n") << "not confirmed yet";

    // Confirming moves the damaged bytes to "DeviceId.damaged" and stores the new identity, which
    // the next start then finds without being marked as forgotten.
    EXPECT_TRUE(LocalUserData::KeepIdentity());
    const std::int64_t next = AccountId();
    EXPECT_EQ(Files::Read(Secret("DeviceId.damaged")), "5a|\n");
    StartAgain();
    EXPECT_FALSE(LocalUserData::IsForgotten());
    EXPECT_EQ(AccountId(), next);
}

TEST_F(CredentialsTest, ClosingTheEmailLoginReturnsToTheChoice) {
    Choose(&SelectLoginTypePopup::OnEmailButtonClicked);
    Shown<EmailVerificationPopup>()->CloseOnBackButton();
    // Gives an error message that comes late the time to appear.
    world->Run(0.2);
    EXPECT_TRUE(Message().empty()) << "closing isn't an error";
    // The choice is open again, and the request made by Choose is still waiting: its delegate gets
    // the guest login.
    Shown<SelectLoginTypePopup>()->OnGuestButtonClicked();
    ASSERT_TRUE(StepUntil([&] { return chosen.has_value(); }));
    EXPECT_EQ(chosen, LoginInfoKind::DeviceId);
}

TEST_F(CredentialsTest, SignsInByEmail) {
    const std::int64_t guest = AccountId();
    Choose(&SelectLoginTypePopup::OnEmailButtonClicked);
    // An incomplete address brings up a message. It has to be hidden before the next try, or the
    // later check for a message would find this one.
    SendCodeTo("ada@");
    EXPECT_FALSE(Message().empty());
    Popups().HideMessagePopup();
    // The spaces around the address are accepted, as they often come with pasted text.
    SendCodeTo(" ada@gym.example ");
    ASSERT_TRUE(StepUntil([&] { return !MailedCode().empty() && !Popups().IsBlockingPopupActive(); }));

    // Picks a code that is surely wrong: "000000", or "000001" if the mail happens to hold
    // "000000".
    TypeCode(MailedCode() == "000000" ? "000001" : "000000");
    ASSERT_TRUE(StepUntil([] { return !Message().empty(); }));
    // A wrong code leaves the popup open and the choice unanswered, so the right code can follow
    // without a new mail.
    EXPECT_TRUE(Shown<EmailVerificationPopup>());
    Popups().HideMessagePopup();
    EXPECT_FALSE(chosen);

    TypeCode(MailedCode() + " ");
    ASSERT_TRUE(StepUntil([&] { return chosen.has_value(); }));
    EXPECT_EQ(chosen, LoginInfoKind::Email);
    EXPECT_FALSE(Popups().IsShowingPopup());
    const std::int64_t account = AccountId();
    // Signing in by email leads to an account of its own and doesn't take over the guest's.
    EXPECT_NE(account, guest);

    StartAgain();
    EXPECT_EQ(CredentialsManager::ActiveInfoKind(), LoginInfoKind::Email);
    EXPECT_EQ(AccountId(), account);
}

TEST_F(CredentialsTest, RefusesALoginWithoutTheToken) {
    SignInByEmail("ada@gym.example");
    // Replaces the stored token, so the next request carries the right address with a wrong token.
    CredentialStorage::Write("EmailSignInToken", "guessed");
    // Only the failure delegate writes here. If the server accepted the request, this would stay 0
    // and the wait below would fail.
    std::int16_t refused = 0;
    Service::Get<INetworkService>().SendOperationRequest(Operations::GetWorldsOp, {}, {},
                                                         {this, [&](std::int16_t code) { refused = code; }});
    ASSERT_TRUE(StepUntil([&] { return refused != 0; }));
    EXPECT_EQ(refused, static_cast<std::int16_t>(CustomErrorCode::AppAuthSecretExpired));

    CredentialsManager::InvalidAuthHandle(refused);
    // Confirming the message is what takes the player back to the device login.
    Popups().CurrentOpenPopup()->OnOkayClicked();
    EXPECT_EQ(CredentialsManager::ActiveInfoKind(), LoginInfoKind::DeviceId);
}

TEST_F(CredentialsTest, PlaysWithAnotherLoginAndReturnsToTheAddress) {
    SignInByEmail("ada@gym.example");
    const std::int64_t own = AccountId();
    // The other login is looked at only after the restart.
    QuickStart::LogInAs("veteran");
    StartAgain();
    // Called for its refresh, so that the name below comes from the account now logged in.
    AccountId();
    EXPECT_EQ(UserController::User()->ManagerName, "Old Hand");

    // Switching the other login off is enough to return: the address and its token were kept
    // meanwhile, so no new code is needed.
    AccountManager::SetCustomSocialIDEnabled(false);
    StartAgain();
    EXPECT_EQ(AccountId(), own);
}

TEST_F(CredentialsTest, KeepsTheOwnLoginAndMarksDuringAVisitToAnotherServer) {
    SignInByEmail("ann@home.example");
    const std::string device = LocalUserData::deviceID();
    UserPlayerPrefs::SetBool("Seen", true);

    // Starts the game in the folder of a server and returns the device id used there. Enter comes
    // before Begin, which opens the preferences in that folder.
    const auto visit = [this](const char* address, const char* certificate) {
        Restart();
        VisitFolder::Enter(address, certificate);
        Begin();
        return LocalUserData::deviceID();
    };
    EXPECT_EQ(visit("https://192.168.1.20:4433", "club"), device) << "it may have opened a gym there already";
    EXPECT_TRUE(CredentialsManager::ActiveCredential().IsLoggedIn());
    // The player signs out there, and the account may have the same id.
    CredentialsManager::LogOut(LoginInfoKind::Email, true);
    // From here on the club's device id differs from the one at home, which lets the checks below
    // tell the folders apart.
    LocalUserData::ForgetIdentity();
    UserPlayerPrefs::DeleteAll();
    const std::string atClub = LocalUserData::deviceID();
    // The certificate tells servers apart, not the address. The same address with another
    // certificate starts from the home identity, and the club's certificate at a new address finds
    // what was left at the club.
    EXPECT_EQ(visit("https://192.168.1.20:4433", "dojo"), device);
    EXPECT_EQ(visit("https://192.168.1.99:4433", "club"), atClub) << "the club has moved";

    // A restart without Enter is back at home, where the logout, the forgotten identity and the
    // deleted marks of the visit must have changed nothing.
    StartAgain();
    EXPECT_EQ(LocalUserData::deviceID(), device);
    EXPECT_EQ(CredentialsManager::ActiveCredential().LoginId(), "ann@home.example");
    EXPECT_TRUE(CredentialsManager::ActiveCredential().IsLoggedIn());
    EXPECT_TRUE(UserPlayerPrefs::GetBool("Seen"));
}

TEST_F(CredentialsTest, KeepsAGuestWhoOnlyPlaysOnAServerWithANewCertificate) {
    // A folder without any earlier login, so the first identity of this player is made during a
    // visit.
    const fs::path home = Application::Get().dataFolder / "new";
    const auto visit = [&](const char* certificate) {
        Restart();
        Application::Get().dataFolder = home;
        VisitFolder::Enter("https://192.168.1.20:4433", certificate);
        Begin();
        return LocalUserData::deviceID();
    };
    const std::string guest = visit("old");
    // The identity made with the first certificate must also be used with the second. If it were
    // known only in the first server's folder, this visit would make another guest.
    EXPECT_EQ(visit("new"), guest);
    EXPECT_EQ(visit("old"), guest);
}

TEST_F(CredentialsTest, RequestsALostTokenAgain) {
    SignInByEmail("ada@gym.example");
    std::optional<bool> renewed;
    const Delegate<bool> hear(this, [&](bool result) { renewed = result; });
    // The token is still stored, so this succeeds. The second request below finds it empty and has
    // to ask the player for a code.
    CredentialsManager::RegenerateToken(LoginInfoKind::Email, hear);
    ASSERT_TRUE(StepUntil([&] { return renewed.has_value(); }));
    EXPECT_EQ(renewed, true);

    CredentialStorage::Write("EmailSignInToken", "");
    // Otherwise the second wait would end at once with the first answer.
    renewed.reset();
    EXPECT_FALSE(CredentialsManager::ActiveCredential().IsLoggedIn());
    CredentialsManager::RegenerateToken(LoginInfoKind::Email, hear);
    ASSERT_TRUE(Shown<EmailVerificationPopup>());
    // Hiding the popup ends the wait for it.
    Popups().HideAll({.loginTypeStays = true, .destroyPanels = true});
    ASSERT_TRUE(StepUntil([&] { return renewed.has_value(); }));
    EXPECT_EQ(renewed, false);
}

TEST_F(CredentialsTest, AllowsOneLoginAtATime) {
    std::string heard;
    // Appends the name with "+" for success or "-" for failure, so one string shows both the
    // results and their order. The name is copied because the delegate outlives the call.
    const auto note = [&](const std::string& name) {
        return Delegate<bool>{this, [&heard, name](bool result) { heard += name + (result ? "+ " : "- "); }};
    };
    CredentialsManager::Login(LoginInfoKind::Email, note("first"), false);
    // Refused before the call returns, because the first login still waits in its popup.
    CredentialsManager::Login(LoginInfoKind::DeviceId, note("second"), true);
    EXPECT_EQ(heard, "second- ");
    Shown<EmailVerificationPopup>()->CloseOnBackButton();
    // The first login reports its end by the end of this step, and only then is the way free for
    // another.
    world->Step(0.1);
    // This login fails, and it mustn't block the device login requested right after it.
    CredentialsManager::Login(LoginInfoKind::Facebook, note("nobody's"), true);
    CredentialsManager::Login(LoginInfoKind::DeviceId, note("third"), true);
    world->Step(0.1);
    EXPECT_EQ(heard, "second- first- nobody's- third+ ");
}

TEST_F(CredentialsTest, LinksAnAddressToTheGuest) {
    const std::int64_t guest = AccountId();
    SignInByEmail("ada@gym.example");
    // Makes the guest active again while the address stays signed in, since linking needs both.
    CredentialsManager::SetActiveInfoKind(LoginInfoKind::DeviceId);
    const ICredential& email = *CredentialsManager::GetCredentialKind(LoginInfoKind::Email);

    // Puts three outcomes into one number: the account's id, 0 if the login has no account, or the
    // negated error code, such as -32625.
    const auto accountOf = [&](const ICredential& credential) {
        std::optional<std::int64_t> id;
        CredentialsManager::GetAccountInfo(
            credential, {this, [&](const GetAccountInfoResponse* info) { id = info ? info->UserId : 0; }},
            {this, [&](std::int16_t code) { id = -code; }});
        EXPECT_TRUE(StepUntil([&] { return id.has_value(); }));
        return *id;
    };
    // Signing in by itself hasn't opened an account for the address, so it is still free to be
    // linked.
    EXPECT_EQ(accountOf(email), 0);
    std::optional<bool> linked;
    CredentialsManager::SyncAccount(LoginInfoKind::Email, {this, [&](bool result) { linked = result; }});
    ASSERT_TRUE(StepUntil([&] { return linked.has_value(); }));
    EXPECT_EQ(linked, true);
    EXPECT_EQ(accountOf(email), guest);
}

TEST_F(CredentialsTest, KnowsThatAnAddressIsLinkedEvenIfTheResponseWasLost) {
    AccountId();
    SignInByEmail("ada@gym.example");
    CredentialsManager::SetActiveInfoKind(LoginInfoKind::DeviceId);
    // Clears the mark left by the sign-in, so the checks below see what SyncAccount makes of it.
    CredentialsManager::SetLocalLoginned(LoginInfoKind::Email, false);
    // The refusal comes first because it must leave the mark unset; the second round then sets it.
    for (const bool isRefused : {true, false}) {
        // Builds the server's answer to the next such request: {"path": ..., "times": 1, "code":
        // 32625} in the first round and the same with "body": "" in the second. An empty answer
        // must still end with the address counted as linked.
        Pull(R"({"path": "GameRequest/SyncAccount", "times": 1, )" +
             std::string(isRefused ? R"("code": 32625})" : R"("body": ""})"));
        std::optional<bool> linked;
        CredentialsManager::SyncAccount(LoginInfoKind::Email, {this, [&](bool result) { linked = result; }});
        ASSERT_TRUE(StepUntil([&] { return linked.has_value(); }));
        EXPECT_EQ(linked, !isRefused);
        EXPECT_EQ(CredentialsManager::IsLocalLoginned(LoginInfoKind::Email), !isRefused);
    }
}

TEST_F(CredentialsTest, OnlyTheOwnGameDataCanBeReset) {
    const std::int64_t account = AccountId();
    // Gives the account a name that a reset will visibly remove.
    Ask(Operations::UpdateUserInfoOp, UpdateUserInfoRequest::For("Ada", ""));
    // Returns 0 for success or the error code. The refresh makes the name checked afterwards the
    // one the server holds, not one the client remembered.
    const auto reset = [&](std::int64_t id) {
        std::optional<std::int16_t> code;
        Service::Get<INetworkService>().SendOperationRequest(Operations::ResetGameDataOp, {{}, id},
                                                             {this, [&](const ResetGameDataResponse&) { code = 0; }},
                                                             {this, [&](std::int16_t failure) { code = failure; }});
        EXPECT_TRUE(StepUntil([&] { return code.has_value(); }));
        RefreshUserInfo();
        return *code;
    };
    // The neighbouring id isn't this player's, so the request fails and the name stays.
    EXPECT_NE(reset(account + 1), 0);
    EXPECT_EQ(UserController::User()->ManagerName, "Ada");
    EXPECT_EQ(reset(account), 0);
    EXPECT_NE(UserController::User()->ManagerName, "Ada");
}

TEST_F(CredentialsTest, OffersAnUpdateOnce) {
    CredentialsManager::ShowVersionUpdatePopup(false);
    EXPECT_FALSE(Message().empty());
    Popups().CurrentOpenPopup()->OnCancelClicked();
    // After a refusal the optional update isn't offered again.
    CredentialsManager::ShowVersionUpdatePopup(false);
    EXPECT_FALSE(Popups().IsShowingPopup());

    // A required update can't be dismissed: the popup stays after Okay, and the connection is
    // blocked.
    CredentialsManager::ShowVersionUpdatePopup(true);
    Popups().CurrentOpenPopup()->OnOkayClicked();
    EXPECT_TRUE(Popups().IsShowingPopup());
    EXPECT_TRUE(CredentialsManager::IsConnectionBlocked());
}

TEST(EmailVerificationPopupTest, AcceptsOnlyOneCompleteAddress) {
    // Spaces at the ends, a plus sign, letters outside ASCII and a domain without a dot are all
    // accepted.
    for (const char* address : {"ada@gym.example", " ada.l+mma@gym-1.example ", "アダ@例え.jp", "a@localhost"})
        EXPECT_TRUE(EmailVerificationPopup::IsValidEmail(address)) << address;
    // The last address has a line break, which would begin a new header line in a mail.
    for (const char* address :
         {"", "ada", "@gym.example", "ada@", "ada@gym.example.", "Ada <ada@gym.example>", "ada@gym@example",
          "a..b@gym.example", "a b@gym.example", "ada|x@gym.example", "ada@gym.example\nBcc: all@gym.example"})
        EXPECT_FALSE(EmailVerificationPopup::IsValidEmail(address)) << address;
    // The code is trimmed before its length counts: " 1234 " has four characters left and passes,
    // while five spaces leave none.
    EXPECT_TRUE(EmailVerificationPopup::IsVerificationCodeValid(" 1234 "));
    EXPECT_FALSE(EmailVerificationPopup::IsVerificationCodeValid("123"));
    EXPECT_FALSE(EmailVerificationPopup::IsVerificationCodeValid("     "));
}

}
}
