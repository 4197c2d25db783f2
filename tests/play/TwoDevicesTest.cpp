/*
 * Plays one account on two devices at once. The test itself is the phone; a second game,
 * TheTablet, signs in to the same account by e-mail, takes its orders as short texts and answers
 * them with a description of the player's data. The tests give the tablet an order and wait until
 * the phone shows the change without having asked for it, or drop a response to the phone and
 * check that repeating the action doesn't charge twice. Each test has to link the account first,
 * since the token from that step is what the tablet enters with.
 */
#include "PlayedGame.h"

#include "client/disciplines/DisciplineWork.h"
#include "client/disciplines/Screens.h"
#include "client/fighters/PageScreens.h"
#include "client/fighters/RosterScreens.h"
#include "client/fighters/Screens.h"
#include "client/fighters/TalentScreens.h"
#include "client/fighters/views/FighterInformation.h"
#include "client/fights/FightScreens.h"
#include "client/fights/Screens.h"
#include "client/gym/Gym.h"
#include "client/link/Ask.h"
#include "client/player/ManagerPerksController.h"
#include "client/player/UserController.h"
#include "client/player/UserCustomizationAssets.h"
#include "client/player/UserDisciplines.h"
#include "client/player/UserInfo.h"
#include "client/player/UserPurchases.h"
#include "client/privatetournaments/PrivateTournamentsController.h"
#include "client/privatetournaments/Screens.h"
#include "client/screens/views/VekBundleScreens.h"
#include "client/shop/IAPController.h"
#include "client/startup/CredentialStorage.h"
#include "client/startup/DeviceIdCredential.h"
#include "client/tournaments/Screens.h"
#include "client/training/Screens.h"
#include "client/training/views/TrainingPlanScreen.h"
#include "shared/messages/Account.h"
#include "shared/messages/Disciplines.h"
#include "shared/messages/Fighters.h"
#include "shared/messages/ManagerProfile.h"
#include "shared/messages/Operations.h"
#include "shared/messages/PrivateTournaments.h"
#include "shared/messages/Tournaments.h"
#include "support/OtherGame.h"

#include <sstream>

namespace tolvex {
namespace {

constexpr const char* address = "ada@gym.example";

// One player with a phone and a tablet.
struct TwoDevicesTest : PlayedGame {
    bool IsAt(VekScreen_Type screen) const { return ScreensManager::Instance().CurrentScreenTypeIs(screen); }
    // A fatal assertion in here leaves only this helper, so callers that must stop wrap the call
    // in ASSERT_NO_FATAL_FAILURE. The game then runs a little longer before the caller clicks or
    // takes a picture.
    void WaitUntilShown(const std::string& name) {
        ASSERT_TRUE(StepUntil([&] { return IsShown(name); })) << name;
        world->Run(0.4);
    }
    // The player's data on this device.
    static std::string State() {
        // The result is one line that two devices can compare as plain text, for example "500 20 3
        // 1 4 purchases 7 clothes 0 talents | 12 340+5 stamina 80". Something that should be the
        // same on both devices is only checked if it is written here.
        std::ostringstream state;
        for (const CurrencyType currency :
             {CurrencyType::Credits, CurrencyType::Cash, CurrencyType::Prestige, CurrencyType::BoostToken})
            state << UserController::UserEconomy().GetCurrencyItem(static_cast<std::int16_t>(currency)).Count << ' ';
        state << UserController::UserPurchases().PurchaseHistory().size() << " purchases "
              << UserController::UserCustomizationAssets().UnlockedAssets().size() << " clothes "
              << UserController::UserTalents().size() << " talents";
        // Fighters appear in the order in which the gym holds them, so equal texts also mean that
        // both devices keep the same order.
        for (const FighterPointer& fighter : Gym::Current()->OwnedFighters()) {
            const FighterSimpleDTO& shown = *fighter->fighterSimpleDTO();
            // The skill sum and the unassigned points are written apart, so 340+5 and 345+0 differ
            // although their total is the same. A missing number of points reads as 0.
            state << " | " << shown.Id << ' ' << shown.SumSkills << '+'
                  << shown.UnassignedFighterSkillPoints.value_or(0) << " stamina " << fighter->Stamina();
        }
        return state.str();
    }
    // Links an e-mail address to the account, and returns the proof with which another device can sign in.
    std::string Link() {
        // Three requests follow one another: ask for a code by mail, exchange the code for an
        // e-mail token, then attach that e-mail to the account. The handlers are written last to
        // first, because each one names its successor. They refer to these local variables, so the
        // method keeps stepping the game until the chain has ended.
        std::string token;
        const std::string device = DeviceIdCredential().Auth().ToString();
        const auto linked = [&](const VerifyEmailWithOtpResponse& response) {
            const AuthData email{.LoginInfoKind = LoginInfoKind::Email,
                                 .DeviceId = "tablet",
                                 .LoginId = address,
                                 .AccessToken = response.EmailToken};
            // The token is handed over only once the server has answered the link itself, so a
            // token that isn't empty means the address belongs to the account. It is copied into
            // the handler because the response it comes from is only a parameter of the outer one.
            Ask(Operations::SyncAccountOp, {{}, email.ToString()},
                {.answered = {this, [&, code = response.EmailToken](const SyncAccountResponse&) { token = code; }}});
        };
        const auto sent = [&](const GetEmailOtpResponse&) {
            // The code is the six characters after the last space. In a mail that ends in "Your
            // code is 123456", that space is at index 12, and substr(13, 6) gives 123456. Nothing
            // with a space may therefore follow the code. If there is no mail, the single space
            // yields an empty code.
            const std::string mail = Files::Read(server.Folder() / "mail.txt").value_or(" ");
            Ask(Operations::VerifyEmailWithOtpOp, {{}, address, device, mail.substr(mail.find_last_of(' ') + 1, 6)},
                {.answered = {this, linked}});
        };
        Ask(Operations::GetEmailOtpOp, {{}, address, device}, {.answered = {this, sent}});
        // An ASSERT can't be used in a function that returns a value. After a timeout the test
        // goes on with an empty token, and entering with it is what then has to fail.
        EXPECT_TRUE(StepUntil([&] { return !token.empty(); }));
        return token;
    }
    // Stores the e-mail sign-in as if this device had used it before, then starts the game. The
    // order matters: the preferences must be open before the address is written, and all three
    // entries must be in place before the start reads them.
    void EnterByEmail(const std::string& token) {
        OpenWorld();
        Preferences::Get().Open(Application::Get().dataFolder / "preferences.db");
        CredentialsManager::SetActiveInfoKind(LoginInfoKind::Email);
        Preferences::Get().SetText("EmailSignInID", address);
        CredentialStorage::Write("EmailSignInToken", token);
        StartAgreed();
        ASSERT_TRUE(StepUntil([&] { return IsInGym(); }, 120));
    }
    // The request type is taken from the operation alone. With type_identity_t the second argument
    // takes no part in the deduction, which lets callers write the request in braces, such as
    // {.DisciplineId = 17}.
    template<class Request, class Response>
    void Do(const Operation<Request, Response>& operation, const std::type_identity_t<Request>& request) {
        bool isDone = false;
        // Steps the game until the request is settled, so an order to the tablet replies only
        // after its request has run its course.
        Ask(operation, request, {.settled = {this, [&] { isDone = true; }}});
        EXPECT_TRUE(StepUntil([&] { return isDone; })) << operation.CodeName();
    }
    // The server carries out the next request of this kind, but the game never gets the response.
    void LoseAnswerTo(const std::string& operation) {
        // For "Purchase" this sends the path GameRequest/Purchase. The rule holds for one request,
        // so it has to be set right before the action it is meant for, and a repeat of that action
        // gets its response as usual.
        Pull(R"({"path": "GameRequest/)" + operation + R"(", "times": 1, "body": ""})");
    }
};

OTHER_GAME(TwoDevicesTest, TheTablet) {
    OtherGame::Obey(*this, [&](const std::string& order) -> std::string {
        // An order is a verb and, after the first space, its subject: "recycle 17" gives "17".
        // Without a space, find returns npos, adding 1 wraps round to 0, and the subject is the
        // whole order. That does no harm, since "host" and "delete" don't use it.
        const std::string subject = order.substr(order.find(' ') + 1);
        if (order.starts_with("enter ")) EnterByEmail(subject);
        if (order.starts_with("recycle ")) Do(Operations::DisciplineRecycleOp, {.DisciplineId = std::stoll(subject)});
        if (order.starts_with("dismiss "))
            Do(Operations::FighterRemoveOp, FighterRemoveRequest::For(std::stoll(subject)));
        if (order.starts_with("improve "))
            Do(Operations::AddorUpgradeManagerPerkOp, {.StoragePerkId = std::stoi(subject)});
        if (order == "host")
            Do(Operations::CreatePrivateTournamentOp,
               {.Name = "Friday cup", .Level = 19, .Stages = 3, .Duration = 300});
        // The only order with two numbers: the tournament first, then the fighter, as in "join 5
        // 12".
        if (order.starts_with("join ")) {
            std::istringstream ids(subject);
            std::int64_t tournament = 0, fighter = 0;
            ids >> tournament >> fighter;
            Do(Operations::JoinPrivateTournamentOp, {.PrivateTournamentId = tournament, .FighterId = fighter});
        }
        if (order.starts_with("compete "))
            Do(Operations::JoinTournamentOp,
               JoinTournamentRequest::For({std::stoll(subject)}, FightCategory::OfficialTournament,
                                          TournamentTierType::Big, false));
        if (order.starts_with("leave "))
            Do(Operations::LeavePrivateTournamentOp, {.PrivateTournamentId = std::stoll(subject)});
        // Returns at once with a fixed word, because the data that State() would describe has just
        // been reset.
        if (order == "delete") {
            Do(Operations::ResetGameDataOp, {.UserId = UserController::User()->Id});
            return "deleted";
        }
        // Leaves time for changes that reach the tablet apart from the response. An order that
        // matches no verb, such as "state", only does this and then reports. Entering has already
        // waited for the gym.
        if (!order.starts_with("enter ")) world->Run(0.5);
        return State();
    });
}

// Each part opens a page on the phone, lets the tablet remove what the page shows, and checks
// where the phone ends up. Deleting the account comes last, because nothing of the veteran's is
// left for another part to use.
TEST_F(TwoDevicesTest, PagesCloseWhenTheOtherDeviceTakesWhatTheyShow) {
    ASSERT_NO_FATAL_FAILURE(EnterGymAs("veteran"));
    OtherGame tablet(server, "TwoDevicesTest.TheTablet");
    // Equal texts prove that the tablet is in the same account and starts from the same data.
    // Without this, later differences would say nothing about the orders.
    ASSERT_EQ(tablet.Tell("enter " + Link()), State());

    const auto& cards = UserController::UserDisciplines();
    // A named copy of the list, since the iterator found below points into it.
    const auto owned = cards.GetUserOwnedDisciplines();
    const auto card = std::ranges::find(owned, false, [](const auto& one) { return one->MassRecycleLocked; });
    ASSERT_NE(card, owned.end());
    // Only the number is kept, because the card itself disappears from the phone's collection
    // further down.
    const std::int64_t recycled = (*card)->Id;
    PopupSystem::Instance().Show(Popups::DisciplinesCollectionPopup,
                                 DisciplineWork{recycled, DisciplinesCollectionPopupRightSectionType::RerollKeep});
    ASSERT_NO_FATAL_FAILURE(WaitUntilShown("keepOld"));
    tablet.Tell("recycle " + std::to_string(recycled));
    // Waits for the phone's own collection to lose the card before clicking, so that the click
    // meets a choice whose card is already gone.
    EXPECT_TRUE(StepUntil([&] { return !cards.GetDiscipline(recycled); }, 10));
    ASSERT_NO_FATAL_FAILURE(Click("keepOld"));
    EXPECT_TRUE(StepUntil([&] { return !IsShown("keepOld"); }, 10)) << "there is nothing left to choose";
    world->Run(0.5);

    ASSERT_NO_FATAL_FAILURE(Click("roster"));
    ASSERT_NO_FATAL_FAILURE(WaitUntilShown("RosterFighterInformation"));
    ASSERT_NO_FATAL_FAILURE(Click("RosterFighterInformation"));
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fighter_Information); }));
    world->Run(0.6);
    const auto* const page = dynamic_cast<const FighterInformation*>(ScreensManager::Instance().CurrentScreen());
    ASSERT_TRUE(page);
    const std::size_t fighters = Gym::Current()->OwnedFighters().size();
    // The ID is read while the page is still open. The page pointer isn't used after this, since
    // the order makes the phone leave that screen.
    tablet.Tell("dismiss " + std::to_string(page->Subject().fighter->ID()));
    EXPECT_TRUE(StepUntil([&] { return Reads("has left the gym"); }, 10));
    Photograph("devices-fighter-gone");
    // The page must already be closed while the message is still waiting for its button.
    EXPECT_FALSE(IsAt(Screens::Fighter_Information));
    EXPECT_EQ(Gym::Current()->OwnedFighters().size(), fighters - 1);
    ASSERT_NO_FATAL_FAILURE(Click("okayButton"));

    ScreensManager::Instance().OpenMainScreen();
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    world->Run(0.5);
    ASSERT_NO_FATAL_FAILURE(Click("train"));
    ASSERT_NO_FATAL_FAILURE(WaitUntilShown("doing"));
    ASSERT_NO_FATAL_FAILURE(Click("doing"));
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Training_SimpleTrainingScreen); }));
    Photograph("devices-training");
    const auto* const plan = dynamic_cast<const TrainingPlanScreen*>(ScreensManager::Instance().CurrentScreen());
    ASSERT_TRUE(plan);
    tablet.Tell("dismiss " + std::to_string(plan->Subject().session->ChosenFighter()->ID()));
    // With its fighter gone, the training plan can't stay, and the phone falls back to choosing a
    // fighter.
    EXPECT_TRUE(StepUntil([&] { return IsAt(Screens::FighterSelectTraining); }, 10));

    ASSERT_EQ(tablet.Tell("delete"), "deleted");
    const auto isTold = [&] { return Reads("deleted or changed on another device"); };
    ASSERT_TRUE(StepUntil(isTold, 10));
    // The text is checked again after a long wait. If the message closed by itself, or the game
    // restarted without the click, the second check would fail.
    world->Run(10);
    Photograph("devices-deleted");
    EXPECT_TRUE(isTold()) << "the message waits for the player";
    ASSERT_NO_FATAL_FAILURE(Click("okayButton"));
    // The button leads through a full start into a gym, hence the same limit as for entering by
    // e-mail.
    EXPECT_TRUE(StepUntil([&] { return IsInGym(); }, 120));
}

TEST_F(TwoDevicesTest, BothDevicesKnowThePlayersPerksAndTournaments) {
    ASSERT_NO_FATAL_FAILURE(EnterGymAs("veteran"));
    OtherGame tablet(server, "TwoDevicesTest.TheTablet");
    ASSERT_EQ(tablet.Tell("enter " + Link()), State());
    // Asks the controller anew on each call, so the wait below sees the new level even if the list
    // has been replaced.
    const auto perk = [] { return ManagerPerksController::Instance().Perks().front(); };
    const std::int32_t next = perk().Level() + 1;
    tablet.Tell("improve " + std::to_string(perk().GrsiId()));
    EXPECT_TRUE(StepUntil([&] { return perk().Level() == next; }, 10)) << "the next level has another price";

    ScreensManager::Instance().Open(Screens::PrivateTournament_PrivateTournamentOverviewScreen);
    ASSERT_NO_FATAL_FAILURE(WaitUntilShown("createTournamentButton"));
    tablet.Tell("host");
    // The overview was open before the tablet created the tournament, so the name has to appear
    // without the page being opened again.
    ASSERT_TRUE(StepUntil([&] { return Reads("Friday cup"); }, 10));
    Photograph("devices-tournament");
    ASSERT_NO_FATAL_FAILURE(Click("PrivateTournamentOverviewElement"));
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::privateTournament_privateTournamentLobbyScreen); }));
    // The checks after joining and leaving read through this one pointer. They pass only if the
    // news reaches the tournament that the phone already holds.
    const auto tournament = PrivateTournamentsController::Instance().UserPrivateTournaments.GetMyOwnTournament();
    const std::string id = std::to_string(tournament->Id());
    const std::int64_t fighter = Gym::Current()->OwnedFighters().front()->ID();
    tablet.Tell("join " + id + " " + std::to_string(fighter));
    EXPECT_TRUE(StepUntil([&] { return tournament->GetMyFighterID() == fighter; }, 10));
    tablet.Tell("leave " + id);
    EXPECT_TRUE(StepUntil([&] { return !tournament->IsMeJoined(); }, 10));

    // Opens the choice of a fighter and lets the tablet enter one. The phone must then move on to
    // the tree by itself. It is the same fighter that has just left the private tournament.
    ScreensManager::Instance().Open(Screens::Fight_Tournament_TournamentFighterSlotsScreen);
    ASSERT_NO_FATAL_FAILURE(WaitUntilShown("selectFighterSection"));
    tablet.Tell("compete " + std::to_string(fighter));
    EXPECT_TRUE(StepUntil([&] { return IsShown("tree"); }, 10));
}

// Each part follows one pattern: arrange for a response to get lost, act on the phone, then
// compare both devices. Where credits are involved, the amount is checked too, because two devices
// could also agree on a double charge.
TEST_F(TwoDevicesTest, ALostActionCountsOnceAndBothDevicesShowIt) {
    ASSERT_NO_FATAL_FAILURE(EnterGymAs("veteran"));
    OtherGame tablet(server, "TwoDevicesTest.TheTablet");
    ASSERT_EQ(tablet.Tell("enter " + Link()), State());
    // The tablet hears of each change at once; the phone asks for it after a lost response.
    const auto expectOnBoth = [&](const std::string& what) {
        // The tablet knows no "state" order, so it changes nothing and just reports. Its answer is
        // taken once as the truth, and the phone gets time to catch up with it.
        const std::string truth = tablet.Tell("state");
        EXPECT_TRUE(StepUntil([&] { return State() == truth; }, 10))
            << what << "\nphone:  " << State() << "\ntablet: " << truth;
    };
    const auto credits = [] { return Owned(CurrencyType::Credits); };

    // Buys a deal for credits.
    constexpr std::int32_t cards = 25, price = 60;
    // The deal is looked up by its number, which needs a store that has loaded its products.
    ASSERT_TRUE(StepUntil([] { return IAPController::Get().IsStoreReady(); }));
    const auto press = [] {
        IAPController::Get().BuyProduct(IAPController::Get().GetIAPById(cards), PurchaseLocation::InStore,
                                        ReferrerPurchasePlacement::InStoreTap);
    };
    // For a purchase that ends in the view of the deal. Where a message is expected instead, the
    // test calls press alone, because no closeButton would come.
    const auto buy = [&] {
        press();
        WaitUntilShown("closeButton");
        Photograph("devices-deal");
        Click("closeButton");
        world->Run(0.5);
    };
    std::int32_t rich = credits();
    LoseAnswerTo("Purchase");
    buy();
    expectOnBoth("a deal whose response was lost");
    EXPECT_EQ(credits(), rich - price);
    // From 1000 credits the lost purchase leaves 940, and buying again still leaves 940: the
    // server treats the second press as the repeat of the first. A new purchase would leave 880.
    buy();
    expectOnBoth("the same deal again");
    EXPECT_EQ(credits(), rich - price);

    // Meanwhile, the tablet does something else.
    const auto owned = UserController::UserDisciplines().GetUserOwnedDisciplines();
    const auto card = std::ranges::find(owned, false, [](const auto& one) { return one->MassRecycleLocked; });
    ASSERT_NE(card, owned.end());
    LoseAnswerTo("Purchase");
    // The second deal that is paid for: from 1000 credits, 880 remain. The tablet's order then
    // comes between this purchase and its repeat, so the repeat is answered with a message instead
    // of the deal, and the amount stays at 880.
    buy();
    tablet.Tell("recycle " + std::to_string((*card)->Id));
    press();
    ASSERT_NO_FATAL_FAILURE(WaitUntilShown("okayButton"));
    EXPECT_TRUE(Reads("This already worked"));
    Photograph("devices-deal-before");
    ASSERT_NO_FATAL_FAILURE(Click("okayButton"));
    expectOnBoth("a deal that worked before");
    EXPECT_EQ(credits(), rich - 2 * price);

    // Clears a skill and hands out its points.
    ASSERT_NO_FATAL_FAILURE(Click("roster"));
    ASSERT_NO_FATAL_FAILURE(WaitUntilShown("RosterFighterInformation"));
    ASSERT_NO_FATAL_FAILURE(Click("RosterFighterInformation"));
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fighter_Information); }));
    world->Run(0.6);
    // Information and skills are pages of one bundle, so the test moves to the neighbour instead
    // of opening a new screen.
    ScreensManager::Instance().CurrentBundle()->CenterOnScreenType(Screens::Fighter_Skills);
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fighter_Skills); }));
    world->Run(0.6);
    // A new starting amount, because the deals have already changed the credits.
    rich = credits();
    LoseAnswerTo("ResetFighterSkills");
    // The first click only starts the choice; the row then picks the skill, and the confirmation
    // sends the request.
    const auto clear = [&] {
        Click("clear");
        world->Run(0.2);
        Click("SkillRow");
        WaitUntilShown("confirmButton");
        Click("confirmButton");
        WaitUntilShown("okayButton");
        Photograph("devices-clear");
        Click("okayButton");
        world->Run(0.5);
    };
    clear();
    expectOnBoth("a cleared skill whose response was lost");
    // Clearing costs 140 once. A repeated charge would show as 280.
    EXPECT_EQ(credits(), rich - 140);
    Photograph("devices-cleared");

    LoseAnswerTo("DistributeSkillPoints");
    // The points that the cleared skill gave back are what is handed out here, so this part
    // depends on the one before.
    ASSERT_NO_FATAL_FAILURE(WaitUntilShown("random"));
    ASSERT_NO_FATAL_FAILURE(Click("random"));
    world->Run(0.2);
    ASSERT_NO_FATAL_FAILURE(Click("confirm"));
    ASSERT_NO_FATAL_FAILURE(WaitUntilShown("okayButton"));
    ASSERT_NO_FATAL_FAILURE(Click("okayButton"));
    expectOnBoth("points whose response was lost");
    Photograph("devices-handed-out");

    // Unlocks talents. Only the first time brings five.
    ScreensManager::Instance().CurrentBundle()->CenterOnScreenType(Screens::Fighter_Information);
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fighter_Information); }));
    world->Run(0.6);
    ASSERT_NO_FATAL_FAILURE(Click("common"));
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Talents_TalentsCategoryScreen); }));
    world->Run(0.6);
    LoseAnswerTo("UnlockTalent");
    ASSERT_NO_FATAL_FAILURE(Click("unlock"));
    ASSERT_NO_FATAL_FAILURE(WaitUntilShown("okayButton"));
    ASSERT_NO_FATAL_FAILURE(Click("okayButton"));
    expectOnBoth("talents whose response was lost");
    Photograph("devices-talents");
    EXPECT_EQ(UserController::UserTalents().size(), 5U);

    // Looks for another opponent, then fights.
    ScreensManager::Instance().OpenMainScreen();
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    world->Run(0.5);
    ASSERT_NO_FATAL_FAILURE(Click("fight"));
    ASSERT_NO_FATAL_FAILURE(WaitUntilShown("quickFight"));
    ASSERT_NO_FATAL_FAILURE(Click("quickFight"));
    ASSERT_NO_FATAL_FAILURE(WaitUntilShown("RosterFighterInformation"));
    ASSERT_NO_FATAL_FAILURE(Click("RosterFighterInformation"));
    ASSERT_NO_FATAL_FAILURE(WaitUntilShown("opponentFigure"));
    LoseAnswerTo("NextFighterOpponent");
    ASSERT_NO_FATAL_FAILURE(Click("next"));
    ASSERT_NO_FATAL_FAILURE(WaitUntilShown("cancelButton"));
    Photograph("devices-next");
    // Declines what the game offers after the lost response. The search has been carried out on
    // the server nevertheless, so the phone still has to catch up with the tablet.
    ASSERT_NO_FATAL_FAILURE(Click("cancelButton"));
    expectOnBoth("another opponent whose response was lost");
    Photograph("devices-opponent");
    ASSERT_NO_FATAL_FAILURE(Click("fight"));
    ASSERT_TRUE(StepUntil([&] { return IsShown("timerAndReadyButtonParent") && IsShown("readyButton"); }));
    world->Run(0.5);
    LoseAnswerTo("Fight");
    ASSERT_NO_FATAL_FAILURE(Click("readyButton"));
    // Two outcomes are accepted: the game asks the player first, or it goes straight to the arena.
    // In both cases the last check demands that the fight opens.
    ASSERT_TRUE(StepUntil([&] { return IsShown("confirmButton") || IsAt(Screens::Fight_Arena_Versus); }, 30));
    Photograph("devices-fight");
    if (IsShown("confirmButton")) Click("confirmButton");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_Arena_Versus); }, 30));
}

}
}
