/*
 * Drives the settings pages as a player would, by clicks and typed text, against a server whose
 * folder the tests can read, and checks which gym, language, name and quality are in force
 * afterwards. The helpers are small steps that build on each other: enter the gym, open the
 * settings, ask for a code, take it from the mail file, type it, confirm, wait for the reload.
 * Most of them expect the page that the step before has opened. An ASSERT in a helper ends that
 * helper but not the test that called it. Players are told apart by their number, which is noted
 * before a change and compared after the reload.
 */
#include "PlayedGame.h"

#include "base/core/Text.h"
#include "base/ui/DropDownGrid.h"
#include "base/ui/ListView.h"
#include "base/ui/Slider.h"
#include "base/ui/TextInput.h"
#include "client/device/audio/AudioManager.h"
#include "client/device/quality/IAdaptiveQualityService.h"
#include "client/foundation/Service.h"
#include "client/hub/TutorialManager.h"
#include "client/language/IGlobalizationService.h"
#include "client/partners/IAdvertisingService.h"
#include "client/player/UserController.h"
#include "client/player/UserInfo.h"
#include "client/settings/Screens.h"
#include "client/settings/views/ChooseProgressScreen.h"
#include "client/settings/views/NameField.h"
#include "client/social/teams/Screens.h"
#include "client/widgets/MainScreenMenuDrawer.h"
#include "shared/messages/Items.h"

#include <map>

namespace tolvex {
namespace {

struct SettingsTest : PlayedGame {
    // A second call within one test acts as a restart of the program, so what is checked after it
    // must come from stored data or from the server.
    void Enter() {
        StartAgreed();
        ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
        world->Run(0.5);
    }
    void OpenSettings() {
        // The menu stays open after leaving through it.
        const auto* const drawer = world->FindComponents<MainScreenMenuDrawer>().front();
        if (drawer->CurrentDrawerState() != DrawerState::BottomDrawerOpen) Click("drawerButton");
        world->Run(0.4);
        Click("settings");
        world->Run(0.4);
    }
    // The selection is raised directly on the drop-down named "language", without opening its
    // list. The German heading shows that the new texts have arrived, so callers can look for
    // German text right after this.
    void ChooseGerman() {
        for (auto* dropDown : world->FindComponents<ui::DropDownGrid>())
            if (dropDown->Object().Name() == "language") dropDown->ValueSelected({"de", "Deutsch"});
        ASSERT_TRUE(StepUntil([&] { return Reads("Einstellungen"); }));
        world->Run(0.5);
    }
    // The game reloads behind the splash screen.
    void WaitForReload() {
        // The old gym is still shown when the reload is asked for. Without this first wait, the
        // second one would succeed at once and the test would go on in the old gym.
        ASSERT_TRUE(StepUntil([&] { return !IsInGym(); }));
        ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
        world->Run(0.5);
    }
    // Serves both kinds of dialog, those with a confirm button and those with just an okay button.
    // If both names are shown, okayButton is clicked.
    void Confirm() {
        ASSERT_TRUE(StepUntil([&] { return IsShown("confirmButton") || IsShown("okayButton"); }));
        world->Run(0.3);
        Click(IsShown("okayButton") ? "okayButton" : "confirmButton");
    }
    // The first input with this name gets the text. A missing field is reported without stopping
    // the test, so later failures may be mere consequences of it.
    void TypeInto(const std::string& field, const std::string& text) {
        for (auto* input : world->FindComponents<ui::TextInput>())
            if (input->Object().Name() == field) return input->SetValue(text);
        ADD_FAILURE() << "there is no field " << field;
    }
    // A missing label and an empty one both give "". Callers that wait for a text therefore test
    // for a non-empty result first.
    std::string Written(const std::string& label) const {
        for (const auto* found : world->FindComponents<ui::Label>())
            if (found->Object().Name() == label) return found->Text();
        return "";
    }
    static void SetCredits(std::int32_t count) {
        UserController::UserEconomy().UpdateCountableItem(std::array{
            CountableItemDTO{.BaseItemId = static_cast<std::int16_t>(CurrencyType::Credits), .Count = count}});
    }
    // The search is limited to the popup on top, so rows of lists on the screen below can't be
    // hit. Rows are matched by their own index, not by their place in the search result.
    void PressRow(int index) {
        for (ui::ListRow* row :
             PopupSystem::Instance().CurrentShowingPopup()->Object().GetComponentsInChildren<ui::ListRow>())
            if (row->Index() == index) return row->Press();
        ADD_FAILURE() << "there is no row " << index;
    }
    // Needs the list of worlds to be on its way. Index 1 leads to Harbour, index 0 to the world
    // where the tests start. It returns in the chosen world's gym, after the reload.
    void ChooseWorld(int index) {
        ASSERT_TRUE(StepUntil([&] { return Reads("Harbour"); }));
        world->Run(0.3);
        Photograph("worlds");
        PressRow(index);
        Confirm();
        WaitForReload();
    }
    // Takes the six characters after the last space, so a mail ending in "code is 123456" gives
    // "123456". Without a mail the result is empty, which AskForCode uses to wait. In a text
    // without spaces, npos + 1 wraps to 0 and the first six characters are taken.
    std::string MailedCode() const {
        const auto mail = Files::Read(server.Folder() / "mail.txt").value_or("");
        return mail.empty() ? "" : mail.substr(mail.find_last_of(' ') + 1, 6);
    }
    // Stops once the code is sent off. What follows depends on the address: a new one asks for a
    // confirmation and reloads, while one that already has a gym leads to the choice between two
    // gyms.
    void LinkAddress(const std::string& address) {
        Click("accounts");
        world->Run(0.4);
        Photograph("account");
        Click("link");
        AskForCode(address);
        TypeMailedCode();
    }
    void AskForCode(const std::string& address) {
        // An old mail would end the wait below at once and supply the code of an earlier request.
        std::filesystem::remove(server.Folder() / "mail.txt");
        world->Run(0.4);
        TypeInto("emailInput", address);
        Click("send");
        ASSERT_TRUE(
            StepUntil([&] { return !MailedCode().empty() && !PopupSystem::Instance().IsBlockingPopupActive(); }));
    }
    // The code 123456 is typed as " 123 456", so the dialog has to ignore spaces. AskForCode must
    // have succeeded before, because insert(3, ...) throws on a code of fewer than three
    // characters.
    void TypeMailedCode() {
        TypeInto("codeVerificationInput", " " + MailedCode().insert(3, " ")); // as many mails write it
        Click("confirm");
    }
    // Types the displayed code without its spaces.
    void TypeCode(const SceneObject& shown, const SceneObject& field) {
        field.GetComponent<ui::TextInput>()->SetValue(Text::Replace(shown.GetComponent<ui::Label>()->Text(), " ", ""));
        world->Run(0.1);
    }
    // Starts on the accounts page and returns right after the confirmation, without waiting for an
    // outcome, because the callers expect different ones. The code and its field are searched
    // inside the current popup.
    void DeleteAccount() {
        Click("delete");
        world->Run(0.4);
        Photograph("delete-account");
        const SceneObject& panel = PopupSystem::Instance().CurrentShowingPopup()->Object();
        TypeCode(*panel.FindDeepChild("code"), *panel.FindDeepChild("codeInput"));
        Click("confirmButton");
    }
    // Links a new gym to Ada's address and returns the player's number. The accounts are open then.
    std::int64_t LinkGymToAda() {
        Enter();
        // Read before the address is linked, so that callers can later recognize this gym by a
        // number from before any reload.
        const std::int64_t player = Player().Id;
        OpenSettings();
        LinkAddress("ada@gym.example");
        Confirm();
        WaitForReload();
        OpenSettings();
        Click("accounts");
        world->Run(0.4);
        return player;
    }
    // The same, and signs out.
    std::int64_t LeaveGymToAda() {
        const std::int64_t player = LinkGymToAda();
        Click("signOut");
        // EXPECT stands here because ASSERT returns without a value, which doesn't compile in a
        // function that returns the player's number.
        EXPECT_TRUE(StepUntil([&] { return Reads("To open your gym again"); }));
        Confirm();
        EXPECT_TRUE(StepUntil([&] { return IsShown("guestButton"); }));
        return player;
    }
    void SignInWith(const std::string& address) {
        ASSERT_TRUE(StepUntil([&] { return IsShown("emailSignInButton"); }));
        Click("emailSignInButton");
        AskForCode(address);
        TypeMailedCode();
    }
    // On the page that asks newcomers for their name.
    void HaveGymAlready() {
        UserController::User()->ManagerName = "";
        ScreensManager::Instance().Open(Screens::Settings_ChooseManagerName);
        world->Run(0.5);
        Click("linkOld");
    }
    static const UserInfo& Player() { return *UserController::User(); }
    static QualitySettingLevels Quality() {
        return Service::Get<IAdaptiveQualityService>().CurrentSettings().QualityLevel();
    }
};

TEST_F(SettingsTest, SuggestsANameForTheGymAndKeepsTheManagersOwn) {
    Enter();
    ScreensManager::Instance().Open(Screens::Settings_ChooseManagerName);
    world->Run(0.5);
    // Keyed by kind, so the order in which the fields are found doesn't matter. If a kind is
    // missing, at() throws and the test fails.
    std::map<NameKind, NameField*> fields;
    for (NameField* field : world->FindComponents<NameField>())
        fields[field->Kind()] = field;
    fields.at(NameKind::Manager)->SetName("Carla Moss");
    // Emptied first, so that a name found here after the click can come from nothing but the
    // suggestion.
    fields.at(NameKind::Gym)->SetName("");
    Click("suggest");
    EXPECT_EQ(fields.at(NameKind::Manager)->Name(), "Carla Moss");
    EXPECT_NE(fields.at(NameKind::Gym)->Name(), "");
}

TEST_F(SettingsTest, TakeEffectAndAreKeptAfterARestart) {
    Enter();
    OpenSettings();
    Photograph("settings");
    Click("sfxSlider"); // sets the middle value
    Click(Quality() == QualitySettingLevels::LOW ? "medium" : "low");
    // Read after the click and yet the old level: the check after leaving the settings expects a
    // different one. So the choice must take effect when the page closes, not at the click.
    const auto before = Quality();
    ChooseGerman();
    Photograph("settings-german");

    const std::int32_t credits = Owned(CurrencyType::Credits);
    // With no credits, the rename button has to bring up some other popup than the one with the
    // apply button. The real amount is put back before the second attempt, which has to pay.
    SetCredits(0);
    Click("rename");
    ASSERT_TRUE(StepUntil([&] { return PopupSystem::Instance().IsShowingPopup(); }));
    EXPECT_FALSE(IsShown("applyButton")) << "the player can't pay, and is offered the shop";
    PopupSystem::Instance().HideMessagePopup();
    SetCredits(credits);
    world->Run(0.4);
    Click("rename");
    world->Run(0.4);
    TypeInto("field", "Ada Stone");
    TypeInto("field", "Piss Off");
    Click("applyButton");
    // The refusal is expected in German, because the language was changed before. The same field
    // then takes an allowed name without being reopened.
    EXPECT_TRUE(Reads("Dieser Name geht nicht."));
    TypeInto("field", "Ada Stone");
    world->Run(0.1);
    Photograph("rename");
    Click("applyButton");
    Confirm();
    ASSERT_TRUE(StepUntil([&] { return Player().ManagerName == "Ada Stone"; }));
    world->Run(0.5);
    EXPECT_EQ(Written("userNameLabel"), "Ada Stone");

    for (const bool isByKey : {true, false}) {
        Click("terms");
        ASSERT_TRUE(StepUntil([&] { return IsShown("UserAgreementPopup"); }));
        Photograph("agreement-again");
        isByKey ? Press(Key::Escape) : ClickWithin("UserAgreementPopup", "cross");
        EXPECT_TRUE(StepUntil([&] { return !IsShown("UserAgreementPopup"); }, 5)) << "no new decision is needed";
    }
    Press(Key::Escape);
    world->Run(0.5);
    EXPECT_NE(Quality(), before);
    const auto chosen = Quality();

    auto& ads = Service::Get<IAdvertisingService>();
    const auto hasVideo = [&] { return ads.IsVideoAdsAvailable(VideoAd::GetCash_MainScreen); };
    // A video has to be ready before the change of world, so that the game holds one loaded for
    // the old player. The test then waits again in the new world and shows a video there.
    ASSERT_TRUE(StepUntil(hasVideo, 40));
    const std::int64_t home = Player().Id;
    OpenSettings();
    Click("changeWorld");
    ChooseWorld(1);
    EXPECT_NE(Player().Id, home);
    EXPECT_EQ(Player().CurrentWorld, "Harbour");
    EXPECT_TRUE(TutorialManager::HasTutorialPassed()) << "the player knows the game";
    // The restart below has to lead here and not to the first world, so this number is kept apart
    // from the one in home.
    const std::int64_t abroad = Player().Id;
    ASSERT_TRUE(StepUntil(hasVideo, 40));
    ads.ShowVideoAd(VideoAd::GetCash_MainScreen, {}, {});
    EXPECT_TRUE(StepUntil([&] { return IsShown("AdvertisementWindow"); }, 20)) << "the video belongs to this player";

    Enter(); // after a restart of the program
    EXPECT_EQ(Player().Id, abroad);
    EXPECT_EQ(Quality(), chosen);
    EXPECT_EQ(Service::Get<IGlobalizationService>().CurrentLanguage()->languageCode, "de");
    // The click lands near the middle of the slider, not exactly on it, so stored values from 0.47
    // to 0.53 pass.
    EXPECT_NEAR(AudioManager::GetSFXVolume().percent, 0.5F, 0.03F);
}

TEST_F(SettingsTest, TheServerWritesInTheNewLanguageToo) {
    EnterGymAs("captain");
    world->Run(0.5);
    const auto about = [&] { return Written("descriptionLabel"); }; // of the team
    ScreensManager::Instance().Open(Screens::Teams_TeamInfoScreen);
    ASSERT_TRUE(StepUntil([&] { return !about().empty(); }));
    const std::string before = about();
    Press(Key::Escape);
    world->Run(0.5);
    OpenSettings();
    ChooseGerman();
    ScreensManager::Instance().Open(Screens::Teams_TeamInfoScreen);
    // The label is empty until the text has arrived, and an empty text also differs from the old
    // one. Without the first condition the check would pass too early.
    EXPECT_TRUE(StepUntil([&] { return !about().empty() && about() != before; }, 5));
}

// Someone else can then play on the same device.
TEST_F(SettingsTest, SigningOutLeavesTheGymToItsAddress) {
    const std::int64_t first = LinkGymToAda();
    const std::string gym = Player().GymName;
    // The lever works for one request, so the first attempt to sign out fails and the second one,
    // a few lines below, goes through.
    Pull(R"({"path": "GetAccountInfo", "times": 1, "code": 32625})");
    Click("signOut");
    ASSERT_TRUE(StepUntil([&] { return Reads("That didn't work."); }));
    PopupSystem::Instance().HideMessagePopup();
    EXPECT_EQ(Player().Id, first) << "the player stays signed in when the server can't check the login";
    Click("signOut");
    ASSERT_TRUE(StepUntil([&] { return Reads("To open your gym again"); }));
    Photograph("sign-out");
    Confirm();
    ASSERT_TRUE(StepUntil([&] { return IsShown("guestButton"); }));
    Photograph("signed-out");
    Click("guestButton");
    WaitForReload();
    EXPECT_NE(Player().Id, first);
    OpenSettings();
    LinkAddress("ada@gym.example");
    ASSERT_TRUE(StepUntil([&] { return IsShown("progressMessage"); }));
    EXPECT_TRUE(Reads(gym));
    world->Run(0.5);
    Photograph("progress-of-two-gyms");
}

TEST_F(SettingsTest, SigningInAgainOpensTheSameGym) {
    const std::int64_t first = LeaveGymToAda();
    Click("emailSignInButton");
    AskForCode("ada@gym.example");
    world->Run(60); // the player looks for the mail
    Photograph("signing-in-again");
    EXPECT_FALSE(IsShown("okayButton")) << "no message covers the dialog";
    TypeMailedCode();
    // The player is signed out here, so no old gym can satisfy this wait and WaitForReload isn't
    // needed.
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    EXPECT_EQ(Player().Id, first);
}

TEST_F(SettingsTest, WhoHasAGymAlreadyGetsBackToIt) {
    Enter();
    const std::int64_t home = Player().Id;
    OpenSettings();
    Click("changeWorld");
    ChooseWorld(1);
    EXPECT_NE(Player().Id, home);
    HaveGymAlready();
    // Returning needs no address here: the guest picks the first world from the list and gets the
    // same player number back.
    ChooseWorld(0);
    EXPECT_EQ(Player().Id, home);
}

TEST_F(SettingsTest, WhoHasAGymAlreadyOpensItWithItsAddress) {
    const std::int64_t first = LeaveGymToAda();
    Click("guestButton");
    WaitForReload();
    const std::int64_t second = Player().Id;
    EXPECT_NE(second, first);
    HaveGymAlready();
    // The request stays unanswered, so the sign-in hangs until the restart. The levers are cleared
    // before that, or the new start would wait in vain too.
    Pull(R"({"path": "GetAccountInfo", "silent": true})");
    SignInWith("nobody@gym.example");
    Pull("{}");
    Enter(); // the player closed the game before the server answered
    EXPECT_EQ(Player().Id, second);
    HaveGymAlready();
    SignInWith("nobody@gym.example");
    ASSERT_TRUE(StepUntil([&] { return Reads("There is no such account."); })) << "it opens no other gym";
    Click("okayButton");
    // The naming page is still open below the message, so a click is enough and HaveGymAlready
    // isn't repeated.
    Click("linkOld");
    SignInWith("ada@gym.example");
    Confirm();
    WaitForReload();
    EXPECT_EQ(Player().Id, first);
}

TEST_F(SettingsTest, WhoSignedInWithTheWrongAddressCanUseAnother) {
    const std::int64_t first = LeaveGymToAda();
    // On the signed-out page an unknown address opens a new gym. On the naming page it is refused
    // with a message, as the test above shows.
    SignInWith("eda@gym.example");
    WaitForReload();
    EXPECT_NE(Player().Id, first);
    HaveGymAlready();
    ASSERT_TRUE(StepUntil([&] { return Reads("To open your gym again"); }));
    Photograph("wrong-address");
    Confirm();
    SignInWith("ada@gym.example");
    WaitForReload();
    EXPECT_EQ(Player().Id, first);
}

TEST_F(SettingsTest, DeletingAGymLeadsToThePlayersGymInTheOtherWorld) {
    Enter();
    const std::int64_t home = Player().Id;
    OpenSettings();
    LinkAddress("ada@gym.example");
    Confirm();
    WaitForReload();
    OpenSettings();
    Click("changeWorld");
    ChooseWorld(1);
    EXPECT_NE(Player().Id, home);
    OpenSettings();
    Click("accounts");
    world->Run(0.4);
    // The game can't know where to go on if it doesn't know the player's other gyms.
    Pull(R"({"path": "GameRequest/GetWorlds", "times": 1, "code": 32625})");
    DeleteAccount();
    ASSERT_TRUE(StepUntil([&] { return Reads("Nothing has changed"); }));
    Click("okayButton");
    // The dialog has stayed open with the code still in it. The lever has been used up, so this
    // second attempt finds the other gyms and goes through.
    Click("confirmButton");
    ASSERT_TRUE(StepUntil([&] { return Reads("Your account is deleted"); }));
    Confirm();
    WaitForReload();
    EXPECT_EQ(Player().Id, home);
}

TEST_F(SettingsTest, DoesNotCallAnAccountUnchangedWhenTheResponseToItsDeletionWasLost) {
    Enter();
    OpenSettings();
    Click("accounts");
    world->Run(0.4);
    // The server carries out the deletion, but its answer arrives empty. The client can't tell
    // which of the two happened and must not claim that nothing has changed. It learns the truth
    // from the server afterwards.
    Pull(R"({"path": "GameRequest/ResetGameData", "times": 1, "body": ""})");
    DeleteAccount();
    ASSERT_TRUE(StepUntil([&] { return IsShown("okayButton"); }));
    EXPECT_FALSE(Reads("Nothing has changed"));
    Click("okayButton");
    EXPECT_TRUE(StepUntil([&] { return Reads("This account was deleted"); }, 20));
}

TEST_F(SettingsTest, KeepOneOfTwoGymsAndDeleteItWithItsCode) {
    Enter();
    const std::int64_t first = Player().Id;
    OpenSettings();
    LinkAddress("ada@gym.example");
    Confirm();
    WaitForReload();
    EXPECT_EQ(Player().Id, first);
    OpenSettings();
    Click("changeWorld");
    ChooseWorld(1); // the address stays there

    // Another device, whose guest account has its own gym.
    world.reset();
    std::filesystem::remove_all(server.Folder() / "client");
    Enter();
    EXPECT_NE(Player().Id, first);
    OpenSettings();
    LinkAddress("ada@gym.example");
    ASSERT_TRUE(StepUntil([&] { return IsShown("progressMessage"); }));
    EXPECT_TRUE(StepUntil([&] { return !Written("fighters").empty(); }));
    world->Run(0.5);
    Photograph("two-gyms");
    // The last panel holds the gym to keep, the first one the gym to give up. The code is typed in
    // the first panel, since giving up a gym is what has to be confirmed.
    const SceneObject* const other = &world->FindComponents<ChooseProgressScreenPanel>().back()->Object();
    Click(*other->Find("chooseButton"));
    const SceneObject* const given = &world->FindComponents<ChooseProgressScreenPanel>().front()->Object();
    TypeCode(*given->FindDeepChild("codeLabel"), *given->FindDeepChild("codeInput"));
    Photograph("two-gyms-code");
    Click(*given->FindDeepChild("confirmButton"));
    WaitForReload();
    EXPECT_EQ(Player().Id, first);
    Enter();
    EXPECT_EQ(Player().Id, first) << "after a restart";

    const std::string name = Player().ManagerName;
    OpenSettings();
    Click("accounts");
    world->Run(0.4);
    DeleteAccount();
    ASSERT_TRUE(StepUntil([&] { return Reads("Your account is deleted"); }));
    Confirm();
    WaitForReload();
    EXPECT_NE(Player().ManagerName, name);
}

}
}
