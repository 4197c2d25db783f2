/*
 * Checks that screens and client data which are already open follow changes made elsewhere on the
 * same server. Most tests start a second game, Ben, send it one-line text orders with Tell, and
 * then step the test's own game with StepUntil until a label, a screen or a stored value shows the
 * result. Other tests need one game: they send a request straight through Ask, past the
 * controllers, as if it came from another device, or look at how a screen treats its own data.
 * Enter has to come before the change under test, because it waits until the event connection is
 * open.
 */
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/TextInput.h"
#include "client/foundation/FrameHookService.h"
#include "client/gym/Gym.h"
#include "client/language/LanguageSource.h"
#include "client/link/EventsConnected.h"
#include "client/player/GameMoments.h"
#include "client/player/UserSocials.h"
#include "client/player/UserTeam.h"
#include "client/privatetournaments/PrivateTournamentData.h"
#include "client/privatetournaments/Screens.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreenHooks.h"
#include "client/screens/ScreensManager.h"
#include "client/social/challenge/UserTeamChallengeData.h"
#include "client/social/chat/ChatService.h"
#include "client/social/chat/Screens.h"
#include "client/social/friends/Screens.h"
#include "client/social/friends/views/FriendsSearch.h"
#include "client/social/teams/Screens.h"
#include "client/social/teams/TeamsController.h"
#include "client/social/teams/views/JoinTeamScreen.h"
#include "shared/messages/Account.h"
#include "shared/messages/FighterRecords.h"
#include "shared/messages/Fights.h"
#include "shared/messages/Login.h"
#include "shared/messages/ManagerProfile.h"
#include "shared/messages/Operations.h"
#include "shared/messages/PrivateTournaments.h"
#include "shared/messages/Teams.h"
#include "support/OtherGame.h"

#include <algorithm>

namespace tolvex {

namespace {

STAND_IN_FOR(IsOwnGymLoaded, [] { return true; });

// Anna's game gets no input while Ben's game changes what her screen shows.
struct OpenScreensTest : GameClient {
    void Enter(const std::string& name) {
        Texts::SetProvider(std::make_shared<LanguageSource>("LocKitLanguages"));
        Application::Get().SetScreen({1920, 1080});
        Service::RegisterService<IFrameHookService>().ServiceClass<FrameHookService>().Register();
        Service::RegisterService<IChatService>().ServiceClass<ChatService>().Register();
        // The handler is added before Login, so a connection that opens during the login steps is
        // noticed as well.
        bool isHeard = false;
        const Delegate<> hear(this, [&] { isHeard = true; });
        OnEventsConnected() += hear;
        Login(name);
        LoginBatchReceived(Ask(Operations::LoginBatchOp));
        InitializeControllers();
        ASSERT_TRUE(StepUntil([&] { return isHeard; })) << "earlier changes would be lost";
        // The handler writes to a local variable, so it has to go before Enter returns; a later
        // reconnection would otherwise write to a variable that is gone. It has a name because
        // removal needs the same delegate.
        OnEventsConnected() -= hear;
    }
    // Looks through the labels of the whole world, not just the current screen, and wants the
    // complete text: "Night" doesn't match "Night Shift". Labels on inactive objects are skipped,
    // so a text that was merely hidden counts as gone.
    bool Reads(const std::string& text) const {
        return std::ranges::any_of(world->FindComponents<ui::Label>(), [&](const ui::Label* label) {
            return label->Object().ActiveInHierarchy() && label->Text() == text;
        });
    }
    static bool IsAt(VekScreen_Type screen) { return ScreensManager::Instance().CurrentScreenTypeIs(screen); }
    static std::string Self() { return std::to_string(UserController::User()->Id); }
};

}

// Runs as the second game. An order is one word, a space and an argument that may itself contain
// spaces: "rename Ben Underhill" becomes "rename" and "Ben Underhill". A word without a space,
// such as "found", gets an empty argument.
OTHER_GAME(OpenScreensTest, Ben) {
    std::int64_t team = 0;
    std::string place;
    // The function reads place each time it is called. The order "move" therefore needs only to
    // set the variable and refresh the user info; until then the last field is empty.
    Service::Get<INetworkService>().AuthStringFactory = {this,
                                                         [&] { return "0|phone|" + login + "|token|||" + place; }};
    OtherGame::Obey(*this, [&](const std::string& order) -> std::string {
        const auto space = order.find(' ');
        const std::string word = order.substr(0, space);
        const std::string whom = space == std::string::npos ? "" : order.substr(space + 1);
        if (word == "enter") {
            Enter(whom);
        } else if (word == "found") {
            // The team is private so that a request to join stays open until Ben answers it. The
            // orders "admit" and "reject" depend on that. The id is kept for all later orders
            // about the team.
            CreateTeamRequest founded{.Name = "Night Shift", .Tag = "NSH", .Description = "We train at night."};
            founded.IsPrivate = true;
            team = Ask(Operations::CreateTeamOp, founded).TeamDto->TeamId;
        } else if (word == "admit") {
            Ask(Operations::RespondToTeamJoinRequestOp, {.TeamId = team, .UserId = std::stoll(whom), .accepted = true});
        } else if (word == "reject") {
            // Leaving out accepted is what makes this a refusal.
            Ask(Operations::RespondToTeamJoinRequestOp, {.TeamId = team, .UserId = std::stoll(whom)});
        } else if (word == "dismiss") {
            Ask(Operations::RemoveTeamMemberOp, {.TeamId = team, .MemberId = std::stoll(whom)});
        } else if (word == "invite") {
            // The invitation below names no tournament, only the guest, so Ben's tournament has to
            // exist first.
            CreatePrivateTournamentRequest cup{.Level = 1, .Stages = 2, .Duration = 300};
            cup.Name.Emplace() = "Friday cup";
            Ask(Operations::CreatePrivateTournamentOp, cup);
            Ask(Operations::InviteToPrivateTournamentOp, {.UserId = std::stoll(whom)});
        } else if (word == "befriend") {
            Ask(Operations::FriendsRequestOp, {.UserId = std::stoll(whom)});
        } else if (word == "move") {
            place = whom;
            RefreshUserInfo();
        } else if (word == "delete") {
            Ask(Operations::ResetGameDataOp);
        } else if (word == "rename") {
            Ask(Operations::UpdateUserInfoOp, UpdateUserInfoRequest::For(whom, ""));
        }
        // An empty answer means failure, which is why the tests check for it. HasFailure stays
        // true once a check has failed, so later orders answer empty too. Otherwise the answer is
        // the team's id, "0" while none is founded, or Ben's own id after "befriend".
        return HasFailure() ? "" : word == "befriend" ? Self() : std::to_string(team);
    });
}

// Takes Anna through refusal, admission and dismissal twice over, first with the team screens open
// and then with the chat. Ben founds the team before she searches, as the search has to find it.
TEST_F(OpenScreensTest, TheSearchAndTheChatFollowTheTeam) {
    OtherGame ben(server, "OpenScreensTest.Ben");
    ASSERT_FALSE(ben.Tell("enter veteran-ben").empty());
    const std::string team = ben.Tell("found");
    Enter("veteran-anna");
    ScreensManager::Instance().Open(Screens::Teams_JoinTeam);
    auto& search = dynamic_cast<JoinTeamScreen&>(*ScreensManager::Instance().CurrentScreen());
    search.Object().FindDeepChild("searchName")->GetComponent<ui::TextInput>()->SetValue("Night Shift");
    search.GetSuggestedTeams();
    // Waits for the description because the name was typed in above; the description can come only
    // from a loaded team.
    ASSERT_TRUE(StepUntil([&] { return Reads("We train at night."); }));
    // Used twice: after the refusal the same open screen has to let her apply again, without a new
    // search.
    const auto apply = [&] {
        search.OnJoinButtonClicked();
        ASSERT_TRUE(StepUntil([&] { return Reads("Waiting for an answer"); }));
    };
    ASSERT_NO_FATAL_FAILURE(apply());
    ben.Tell("reject " + Self());
    ASSERT_TRUE(StepUntil([&] { return !Reads("Waiting for an answer"); }, 10));
    ASSERT_NO_FATAL_FAILURE(apply());
    // Anna turns to founding her own team while her application is still open. The admission has
    // to take her from this screen to the team's page without any input.
    ScreensManager::Instance().Open(Screens::Teams_CreateTeamScreen);
    ben.Tell("admit " + Self());
    EXPECT_TRUE(StepUntil([&] { return IsAt(Screens::Teams_TeamInfoScreen); }, 10)) << "no need to found a team";

    ben.Tell("dismiss " + Self());
    // The chat is opened only after her game knows of the dismissal, so that the team's channel
    // has no reason to be there at first.
    ASSERT_TRUE(StepUntil([] { return !UserController::UserTeam().IsOnTeam(); }, 10));
    ScreensManager::Instance().Open(Screens::Social_Chat);
    // Waiting for "Global" makes the next check meaningful: in a list that is still empty, the
    // team's channel would be missing anyway.
    ASSERT_TRUE(StepUntil([&] { return Reads("Global"); }));
    EXPECT_FALSE(Reads("Night Shift"));
    // Sent past the search screen, because the chat has to stay open while the channel comes and
    // goes.
    Ask(Operations::JoinTeamOp, {.TeamId = std::stoll(team), .UserId = UserController::User()->Id});
    ben.Tell("admit " + Self());
    EXPECT_TRUE(StepUntil([&] { return Reads("Night Shift"); }, 10)) << "the team's channel";
    ben.Tell("dismiss " + Self());
    EXPECT_TRUE(StepUntil([&] { return !Reads("Night Shift"); }, 10));
}

TEST_F(OpenScreensTest, TheSearchForATeamNeverSwapsTheChosenOne) {
    Enter("veteran-anna");
    ScreensManager::Instance().Open(Screens::Teams_JoinTeam);
    VekScreen& search = *ScreensManager::Instance().CurrentScreen();
    auto& teams = *search.Object().FindDeepChild("teamsGrid")->GetComponent<ui::ListView>();
    const auto isOffered = [&] { return search.Object().FindDeepChild("joinTeamButton")->ActiveInHierarchy(); };
    // The second row is needed below. With the first one, a reload that falls back to the top of
    // the list would go unnoticed.
    ASSERT_TRUE(StepUntil([&] { return isOffered() && teams.RowAt(1); }));
    bool isReloaded = false;
    teams.OnChanged += {this, [&] { isReloaded = true; }};
    // The id -1 stands for a team that is no longer in the list. After a reload the choice has to
    // stay at -1 with the join button hidden, instead of moving to some other team that the player
    // would then join by mistake.
    const std::int64_t known = teams.RowAt(1)->Id(), gone = -1;
    for (const std::int64_t chosen : {known, gone}) {
        teams.Choose(chosen);
        search.RefreshScreen();
        // Reading the flag also clears it, so the second round waits for its own reload and not
        // for the first one.
        ASSERT_TRUE(StepUntil([&] { return std::exchange(isReloaded, false); }));
        EXPECT_EQ(teams.Chosen(), chosen);
        EXPECT_EQ(isOffered(), chosen == known);
    }
}

TEST_F(OpenScreensTest, TheSearchForManagersKeepsTheServersOrderUntilItIsFiltered) {
    Enter("veteran-anna");
    PopupSystem::Instance().Show(Popups::FriendsSearch);
    auto& search = *world->FindComponents<FriendsSearch>().front();
    auto& results = *search.Object().FindDeepChild("results")->GetComponent<ui::ListView>();
    search.Object().FindDeepChild("nameField")->GetComponentInChildren<ui::TextInput>()->SetValue("m");
    search.OnSearch();
    ASSERT_TRUE(StepUntil([&] { return results.Count() > 0; }));
    // Repeats the screen's query directly to learn the server's order. More than 20 results are
    // required, so that a count of exactly 20 proves that the list is cut and the comparison
    // covers the first 20.
    ManagerProfileInfoRequest same;
    same.Query = "m";
    const auto found = Ask(Operations::ManagerProfileInfoOp, same).ManagerProfileInfos;
    ASSERT_GT(found.size(), 20U);
    ASSERT_EQ(results.Count(), 20);
    const auto shown = [&](int index) -> auto& { return results.EntryAt<ManagerProfileInfoDTO>(index); };
    for (int i = 0; i < 20; ++i)
        EXPECT_EQ(shown(i).UserId, found[static_cast<std::size_t>(i)]->UserId);
    search.ToggleFilter();
    // The filter puts the longest names first, and equal lengths may follow each other: 9, 7, 7
    // passes, but 7, 9 doesn't.
    for (int i = 1; i < results.Count(); ++i)
        EXPECT_GE(shown(i - 1).ManagerName.size(), shown(i).ManagerName.size());
}

TEST_F(OpenScreensTest, AnInvitationToATournamentAppearsInTheList) {
    OtherGame ben(server, "OpenScreensTest.Ben");
    ASSERT_FALSE(ben.Tell("enter veteran-ben").empty());
    Enter("veteran-anna");
    ScreensManager::Instance().Open(Screens::PrivateTournament_PrivateTournamentOverviewScreen);
    // Gives the screen time to load, so that the missing name really means that there is no
    // invitation yet.
    world->Run(1);
    ASSERT_FALSE(Reads("Friday cup"));
    ASSERT_FALSE(ben.Tell("invite " + Self()).empty());
    EXPECT_TRUE(StepUntil([&] { return Reads("Friday cup"); }, 10));
}

// The server-made managers who join here have no credits left.
TEST_F(OpenScreensTest, APrivateTournamentNamesOnlyAPrizeThatItCanReach) {
    Enter("veteran-anna");
    // The expected prizes fit ActualReward plus one Fee for each free place, with four places for
    // two stages and Reward as the upper limit. With one fighter 30 + 3 * 25 = 105 becomes 100;
    // two fighters give 30 + 50 = 80, three give 55, and a full tournament gives 30.
    PrivateTournamentDTO cup{.SplitReward = true, .Reward = 100, .Stages = 2, .Fee = 25, .ActualReward = 30};
    cup.Fighters.Emplace();
    for (const char* prize : {"100", "80", "55", "30"}) {
        cup.Fighters.push_back(
            std::make_shared<FighterSimpleDTO>(FighterSimpleDTO{.Info = std::make_shared<FighterInfoDTO>()}));
        // Each round opens the lobby anew with data built from cup, after the next fighter has
        // been added.
        ScreensManager::Instance().Open(Screens::privateTournament_privateTournamentLobbyScreen,
                                        std::make_shared<PrivateTournamentData>(cup));
        world->Run(0.5);
        EXPECT_TRUE(Reads(prize)) << prize;
    }
}

TEST_F(OpenScreensTest, FriendsSeeAtOnceWhoHasANewNameOrIsGone) {
    OtherGame ben(server, "OpenScreensTest.Ben");
    ASSERT_FALSE(ben.Tell("enter veteran-ben").empty());
    Enter("veteran-anna");
    const std::string benId = ben.Tell("befriend " + Self());
    Ask(Operations::FriendsAcceptOp, {.UserId = std::stoll(benId)});
    // Compares names and ignores the status of the relation, so a request that is still open
    // matches too.
    const auto isFriend = [](const std::string& name) {
        return std::ranges::any_of(UserController::UserSocials().FriendsRelations(),
                                   [&](const auto& relation) { return relation->Info->ManagerName == name; });
    };
    ASSERT_TRUE(StepUntil([&] { return isFriend("Old Hand"); }));
    ASSERT_FALSE(ben.Tell("rename Ben Underhill").empty());
    // The new name has to arrive before the deletion; otherwise the last check, which waits for
    // that name to be missing, would pass at once.
    EXPECT_TRUE(StepUntil([&] { return isFriend("Ben Underhill"); }, 10));
    ASSERT_FALSE(ben.Tell("delete").empty());
    EXPECT_TRUE(StepUntil([&] { return !isFriend("Ben Underhill"); }, 10));
}

// Ben's program logs in here with Anna's own login, so both games show one account, and the
// phone's change of name has to reach the open main screen.
TEST_F(OpenScreensTest, AnotherDeviceShowsTheNewName) {
    OtherGame phone(server, "OpenScreensTest.Ben");
    ASSERT_FALSE(phone.Tell("enter veteran-anna").empty());
    Enter("veteran-anna");
    ScreensManager::Instance().Open(Screens::Main);
    ASSERT_TRUE(StepUntil([&] { return Reads("Old Hand"); }));
    ASSERT_FALSE(phone.Tell("rename New Hand").empty());
    EXPECT_TRUE(StepUntil([&] { return Reads("New Hand"); }, 10));
}

TEST_F(OpenScreensTest, AnotherDeviceHidesThoseWhomThePlayerIgnores) {
    Enter("captain");
    ScreensManager::Instance().Open(Screens::Social_Chat);
    ASSERT_TRUE(StepUntil([&] { return Reads("Global"); }));
    constexpr std::int64_t somebody = 5;
    const auto isIgnored = [] { return Service::Get<IChatService>().IsUserIgnored(somebody); };
    // Ask goes past the chat service, so the service can learn of the change only from the server.
    // ActionId 1 adds the user to the ignored ones and 2 takes the user off again.
    Ask(Operations::ChatIgnoreOp, {.UserId = somebody, .ActionId = 1});
    EXPECT_TRUE(StepUntil(isIgnored, 10));
    Ask(Operations::ChatIgnoreOp, {.UserId = somebody, .ActionId = 2});
    EXPECT_TRUE(StepUntil([&] { return !isIgnored(); }, 10));
}

// Otherwise it would offer a free fight that costs something, and a reward that is already collected.
TEST_F(OpenScreensTest, AnotherDeviceKnowsOfTheFightAgainstABossAndItsReward) {
    Enter("captain");
    UserTeamChallengeData& challenge = UserTeamChallengeData::Instance();
    challenge.GetTeamChallengeProgress();
    ASSERT_TRUE(StepUntil([&] { return challenge.IsDataFilled(); }));
    ASSERT_TRUE(challenge.HasFreeAttemptLeftToday());
    // The boss depends on the weight class, so it is looked up with that of the fighter who will
    // meet it.
    const FighterPointer fighter = Gym::Current()->OwnedFighters().front();
    const std::int64_t boss = challenge.GetTeamChallengeFighterData(fighter->WeightclassID())->FighterInfo()->ID();
    // Little health lets an ordinary fighter beat the boss in one fight; the check for a reward
    // needs that win.
    Pull(R"({"bossHealth": 10})");
    Ask(Operations::FightOp,
        {.FightCategory = FightCategory::TeamChallenge, .FighterId = fighter->ID(), .OpponentId = boss});
    EXPECT_TRUE(StepUntil([&] { return !challenge.HasFreeAttemptLeftToday(); }, 10));
    // Not waited for: the reward has to be known as soon as the used attempt is.
    EXPECT_TRUE(challenge.HasAnyRewardToClaim());
    // FighterId means the beaten boss here, not the player's own fighter as in the fight request.
    Ask(Operations::ClaimTeamChallengeRewardOp, {.FighterId = boss});
    EXPECT_TRUE(StepUntil([&] { return !challenge.HasAnyRewardToClaim(); }, 10));
}

// Otherwise a device would show the gym of an account that no longer exists, or give orders to another gym.
TEST_F(OpenScreensTest, AnotherDeviceLearnsThatItsAccountIsGone) {
    OtherGame phone(server, "OpenScreensTest.Ben");
    ASSERT_FALSE(phone.Tell("enter anna").empty());
    Enter("anna");
    // The waits below ask for exactly 1, 2 and 3, so each event on the phone has to change the
    // user once. Two changes within one step would jump past the expected number.
    int changes = 0;
    UserController::OnUserChanged() += {this, [&](UserData&) { ++changes; }};
    const std::int64_t first = UserController::User()->Id;
    const auto deleteOnPhone = [&] {
        world->Run(1); // games tell the next account from the deleted one by the second of its creation
        ASSERT_FALSE(phone.Tell("delete").empty());
    };
    ASSERT_NO_FATAL_FAILURE(deleteOnPhone());
    ASSERT_TRUE(StepUntil([&] { return changes == 1; }, 10));
    EXPECT_NE(UserController::User()->Id, first);

    ASSERT_FALSE(phone.Tell("move Harbour").empty());
    ASSERT_TRUE(StepUntil([&] { return changes == 2; }, 10));
    EXPECT_EQ(UserController::User()->CurrentWorld, "Harbour");

    // The login now has a gym in Harbour as well, so this deletion ends differently from the
    // first: the user changes again, but the id has to stay the same.
    const std::int64_t second = UserController::User()->Id;
    ASSERT_NO_FATAL_FAILURE(deleteOnPhone());
    ASSERT_TRUE(StepUntil([&] { return changes == 3; }, 10));
    EXPECT_EQ(UserController::User()->Id, second) << "a player with two gyms keeps the login";
}

}
