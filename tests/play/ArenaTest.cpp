/*
 * Plays the league and the championship through the game's screens against a test server whose
 * clock the tests push forward. The helpers build on each other: OpenArena leads to the landing
 * page, ChooseFighter from there to a fighter, and OpenLobby on to the lobby, where it remembers
 * the fighter for Group. The tests compare what the lobby shows with the group that the controller
 * loads, and let plans lock, fights begin and seasons end while various pages are open. Nothing
 * happens by waiting in real time: WaitUntil and Advance skip to the moment that matters.
 */
#include "PlayedGame.h"
#include "base/ui/Carousel.h"
#include "client/arena/GrandChampionship.h"
#include "client/arena/LeagueDivisionController.h"
#include "client/arena/Screens.h"
#include "client/arena/views/ArenaLeaderboard.h"
#include "client/campaign/Screens.h"
#include "client/events/GameEventController.h"
#include "client/fighters/FighterHelper.h"
#include "client/fighters/NavigationBundlesHelper.h"
#include "client/fighters/PageScreens.h"
#include "client/fighters/views/FighterSelect.h"
#include "client/fights/FightManager.h"
#include "client/fights/FightScreens.h"
#include "client/fights/Screens.h"
#include "client/gym/Gym.h"
#include "client/player/UserController.h"
#include "client/player/UserData.h"
#include "client/quests/FeaturesTutorialController.h"
#include "client/screens/views/VekBundleScreens.h"
#include "client/social/highscores/Screens.h"
#include "shared/data/Storage.h"
#include "shared/rules/FighterActivityHelper.h"
#include "shared/tables/TacticGSI.h"
#include "texts/Common.h"
#include "texts/Tutorial.h"

namespace tolvex {
namespace {

struct PlayedArenaTest : PlayedGame {
    bool IsAt(VekScreen_Type screen) const { return ScreensManager::Instance().CurrentScreenTypeIs(screen); }
    // The group of the fighter in the lobby, as the server has it.
    LeagueDivisionController::Group Group() {
        // Needs fighter, which OpenLobby sets. The answer arrives through the callback while
        // StepUntil runs the game; if it doesn't come in time, the result is null and the test has
        // already failed.
        LeagueDivisionController::Group loaded;
        LeagueDivisionController::Instance().GetArenaSeasonGroups(
            fighter, {this, [&](const LeagueDivisionController::Group& group) { loaded = group; }});
        EXPECT_TRUE(StepUntil([&] { return loaded != nullptr; }));
        return loaded;
    }
    // As the lobby shows them; empty behind another screen.
    static std::string Shown(const std::string& label) {
        const SceneObject* const shown = Driver::Find(label);
        return shown ? shown->GetComponent<ui::Label>()->Text() : std::string();
    }
    // An empty name means that the lobby is hidden or still loading, so it doesn't count as a new
    // opponent.
    static bool ShowsAnother(const std::string& rival) {
        const std::string now = Shown("opponentName");
        return !now.empty() && now != rival;
    }
    // The subject of the lobby's screen. It is empty until OpenLobby has run.
    FighterPointer fighter;

    void OpenArena() {
        ScreensManager::Instance().Open(Screens::Fight_ArenaFightMode_ArenaLandingScreen);
        ASSERT_TRUE(StepUntil([&] { return IsShown("arenaEnd"); }));
        // The offer may open a little after the screen itself; without this pause the next line
        // could look too early.
        world->Run(0.5);
        if (PopupSystem::Instance().IsShowingPopup()) Press(Key::Escape); // closes the first offer of the day
        ASSERT_TRUE(StepUntil([&] { return !PopupSystem::Instance().IsShowingPopup(); }));
    }
    void ChooseFighter() {
        // A failed ASSERT only leaves the function that contains it. The macro passes the failure
        // on, so that this helper stops as well instead of clicking on a page that never opened.
        ASSERT_NO_FATAL_FAILURE(OpenArena());
        Photograph("arena-landing");
        Click("kind");
        ASSERT_TRUE(StepUntil([&] { return IsShown("RosterFighterInformation"); }));
        EXPECT_TRUE(StepUntil([&] { return IsShown("chest"); })) << "league rewards can be claimed here too";
        Photograph("arena-fighters");
        Click("RosterFighterInformation");
    }
    void OpenLobby() {
        ASSERT_NO_FATAL_FAILURE(ChooseFighter());
        ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_ArenaFightMode_ArenaLobbyScreen); }));
        EXPECT_FALSE(Driver::Find("leaderboard")->GetComponent<ui::Area>()->IsVisible()) << "it is still empty";
        // The cast is to a reference, so a screen that isn't about a fighter throws std::bad_cast
        // here instead of leaving a null pointer for later.
        fighter = dynamic_cast<ScreenOf<FighterPointer>&>(*ScreensManager::Instance().CurrentScreen()).Subject();
        // The label stays empty until the group has loaded, and the tests read the opponent's name
        // right after this helper.
        ASSERT_TRUE(StepUntil([&] { return !Shown("groupLabel").empty(); }, 20));
        world->Run(0.5);
    }
    // The time left is cut to whole seconds, and one is added to land just after the moment: 90.4
    // seconds left become 90, then 91. The second of play afterwards lets the game react to the
    // jump.
    void WaitUntil(DateTime moment) {
        Advance(static_cast<int>(ServerDateTime::LeftUntil(moment).TotalSeconds()) + 1);
        world->Run(1);
    }
};

// The player checks the next rival, changes the plan in time and watches the fight. On Monday the table has changed.
TEST_F(PlayedArenaTest, AWeekInTheArena) {
    ASSERT_NO_FATAL_FAILURE(EnterGymAs("veteran"));
    ASSERT_NO_FATAL_FAILURE(OpenLobby());
    Photograph("arena-lobby");
    const std::string rival = Shown("opponentName");
    // Read before the clock is moved: both the moment at which the plan locks and the start of the
    // fight are taken from it. Later, the group would name the next fight instead.
    const DateTime start = *Group()->GetCurrentOpponentFightStartDate();
    EXPECT_TRUE(IsShown("setGameplan"));
    Click("plan");
    ASSERT_TRUE(StepUntil([&] { return ScreensManager::Instance().CurrentBundle()->PreFightMode(); }));
    world->Run(0.5);
    Photograph("arena-rival");
    // The game reminds the player of an unused point.
    Click("next");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fighter_Tactics_Tactics); }));
    const auto& page = dynamic_cast<ScreenOf<FighterVisit>&>(*ScreensManager::Instance().CurrentScreen());
    // Changes the fighter's arena plan in place through the references. Setting the tactics of one
    // discipline to 0 leaves points unspent, which the page must point out when the player leaves
    // it.
    for (auto& [tactic, points] : page.Subject().fighter->GetTactic("Arena"))
        if (Storage::GetGrid<TacticGSI>()->Get(tactic)->DisciplineId == 2) points = 0;
    world->Run(0.5);
    Application::Get().OnLink("hollowgrip://gymview"); // would close all screens
    ASSERT_TRUE(StepUntil([&] { return IsShown("cancelButton"); }));
    // Declining the link must leave the page and the unfinished plan as they were.
    Click("cancelButton");
    world->Run(0.5);
    EXPECT_TRUE(IsAt(Screens::Fighter_Tactics_Tactics));
    Click("backButton");
    // Going back with unspent points opens a question first; confirming it returns to the lobby
    // with the points left unused.
    ASSERT_TRUE(StepUntil([&] { return IsShown("confirmButton"); }));
    Photograph("arena-points-left");
    Click("confirmButton");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_ArenaFightMode_ArenaLobbyScreen); }));

    // The plan locks without a tap.
    WaitUntil(LeagueDivisionController::GetGamePlanLockedInDate(start));
    ASSERT_TRUE(StepUntil([&] { return IsShown("watch"); }));
    EXPECT_FALSE(IsShown("setGameplan"));
    Photograph("arena-locked");

    WaitUntil(start);
    ASSERT_TRUE(StepUntil([&] { return IsShown("liveNow"); }));
    EXPECT_EQ(Group()->GetRankingDataList().front().FighterScore, 0) << "the result is still hidden";
    Photograph("arena-live");
    Click("watch");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_Arena_Versus); }, 30));
    Click("fight");
    ASSERT_TRUE(StepUntil([&] { return IsShown("exitFight"); }));
    world->Run(8);
    Photograph("arena-fight");
    Click("exitFight");
    EXPECT_TRUE(IsShown("loadingTitle")) << "the fight's last picture stays until the next page is ready";
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_ArenaFightMode_ArenaLobbyScreen); }, 60));

    // After the fight there is a new opponent, and the winner has a point.
    Advance(3600);
    ASSERT_TRUE(StepUntil([&] { return ShowsAnother(rival); }, 30));
    EXPECT_EQ(Group()->GetRankingDataList().front().FighterScore, 1);

    // The plans lock, and the next fight begins, while the player looks at other pages.
    const std::string next = Shown("opponentName");
    const DateTime nextStart = *Group()->GetCurrentOpponentFightStartDate();
    // Goes to the campaign through a link and so hides the arena's pages without closing them. The
    // game comes back from there in three ways below: by itself when the plans lock, with the back
    // button, and by itself when the fight starts.
    const auto lookAround = [&] { FollowLink("hollowgrip://career", Screens::Fight_Campaign_Index); };
    Click("plan");
    ASSERT_TRUE(StepUntil([&] { return ScreensManager::Instance().CurrentBundle()->PreFightMode(); }));
    ASSERT_NO_FATAL_FAILURE(lookAround());
    Photograph("arena-plan-link");
    EXPECT_FALSE(IsShown("timerPanel"));
    WaitUntil(LeagueDivisionController::GetGamePlanLockedInDate(nextStart));
    ASSERT_TRUE(StepUntil([&] { return ScreensManager::Instance().CurrentBundle()->PreFightMode(); }, 20));
    EXPECT_TRUE(StepUntil([&] { return Reads("Fight starts in"); }));
    ASSERT_NO_FATAL_FAILURE(lookAround());
    Click("backButton");
    ASSERT_TRUE(StepUntil([&] { return Reads("Fight starts in"); }));
    Photograph("arena-wait-link");
    ASSERT_NO_FATAL_FAILURE(lookAround());
    WaitUntil(nextStart);
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_Arena_Versus); }, 30));
    Click("fight");
    ASSERT_TRUE(StepUntil([&] { return IsShown("exitFight"); }));
    Click("exitFight");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_ArenaFightMode_ArenaLobbyScreen); }, 60));
    Advance(3600);
    ASSERT_TRUE(StepUntil([&] { return ShowsAnother(next); }, 30));

    // The next fight takes place while its opponent's page is open, as on a computer that slept.
    const std::string missed = Shown("opponentName");
    const DateTime missedStart = *Group()->GetCurrentOpponentFightStartDate();
    Click("plan");
    ASSERT_TRUE(StepUntil([&] { return ScreensManager::Instance().CurrentBundle()->PreFightMode(); }));
    // Jumps straight to an hour after the start, so the game sees neither the lock nor the
    // beginning of the fight. It still has to close the opponent's page and load the next
    // opponent.
    WaitUntil(missedStart + TimeSpan::FromHours(1));
    ASSERT_TRUE(StepUntil([&] { return ShowsAnother(missed); }, 30));
    world->Run(1);
    EXPECT_TRUE(IsAt(Screens::Fight_ArenaFightMode_ArenaLobbyScreen)) << "the plan for the next fight is still open";

    // Another fight takes place while the connection is lost.
    const std::string unseen = Shown("opponentName");
    const DateTime unseenStart = *Group()->GetCurrentOpponentFightStartDate();
    // The time left plus an hour: with 600 seconds left the server moves on by 4200, and the fight
    // is over when the game reconnects.
    const auto seconds = static_cast<int>(ServerDateTime::LeftUntil(unseenStart).TotalSeconds()) + 3600;
    Service::Get<INetworkService>().Disconnect();
    // The clock moves while the game is disconnected, so the game learns of the jump only when
    // SyncTime connects it again. The order of these steps matters for that reason.
    Pull(R"({"pass": )" + std::to_string(seconds) + "}");
    world->Run(1);
    SyncTime(); // reconnects
    ASSERT_TRUE(StepUntil([&] { return ShowsAnother(unseen); }, 15));

    // The comma belongs to the comparison: without it, "Group 12," would also pass for group 1.
    const auto showsGroup = [&](std::int64_t number) {
        return Shown("groupLabel").starts_with("Group " + std::to_string(number) + ",");
    };
    const std::int64_t group = Group()->Group;
    EXPECT_TRUE(showsGroup(group));
    WaitUntil(UserController::CurrentUserData().ArenaSeasonEndDate() + TimeSpan::FromMinutes(2));
    // The label may be empty for a moment while the new group loads, and that alone would already
    // differ from the old number. So it must hold a text as well.
    ASSERT_TRUE(StepUntil([&] { return !Shown("groupLabel").empty() && !showsGroup(group); }, 30))
        << "the open screen shows the new season";
    world->Run(3);
    Photograph("arena-new-season");
}

TEST_F(PlayedArenaTest, TheArrowsOfTheLobbyFollowTheList) {
    ASSERT_NO_FATAL_FAILURE(EnterGymAs("veteran"));
    ASSERT_NO_FATAL_FAILURE(OpenArena());
    Click("kind");
    ASSERT_TRUE(StepUntil([&] { return IsShown("RosterFighterInformation"); }));
    // Sets an explicit order, so that the arrows are compared with the list as it has been sorted
    // and not with some other order of the fighters.
    dynamic_cast<FighterSelect&>(*ScreensManager::Instance().CurrentScreen())
        .SortFighters(FighterSelectSorting::BySkillPointsAscending);
    world->Run(0.3);
    const auto& list = *Driver::Find("fighters")->GetComponent<ui::ListView>();
    // The names are copied now because the list is left behind when the lobby opens.
    std::vector<std::string> names;
    for (int i = 0; i < list.Count(); ++i)
        names.push_back(list.EntryAt<FighterSelectElementData>(i).Fighter->GetFullName());
    // With only two fighters, stepping forwards and backwards would give the same sequence and the
    // direction would go unchecked.
    ASSERT_GT(names.size(), 2U);
    ClickWithin("RosterFighterInformation", "division"); // any part of the row
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_ArenaFightMode_ArenaLobbyScreen); }));
    // The lobby opens with the fighter of the first row. Each turn checks the current name and
    // then moves on, so the last click goes beyond the list and its result isn't checked.
    for (const std::string& name : names) {
        EXPECT_TRUE(StepUntil([&] { return Shown("fighterName") == name; }, 20)) << name;
        Click("following");
    }
}

// The lesson leads from the rival to the plan, and stops when the player leaves.
TEST_F(PlayedArenaTest, TheFirstPlanIsExplained) {
    ASSERT_NO_FATAL_FAILURE(EnterGymAs("veteran"));
    FeaturesTutorialController::StartFeatureTutorial(Unlocks::GamePlan);
    ASSERT_NO_FATAL_FAILURE(OpenLobby());
    // The lesson shows message 4 beside the rival and message 3 beside the plan, so their order on
    // the screen isn't that of their numbers.
    const std::string aboutTheRival = ScriptLocalization::Tutorial_Onboarding::message_4,
                      aboutThePlan = ScriptLocalization::Tutorial_Onboarding::message_3;
    Click("plan");
    ASSERT_TRUE(StepUntil([&] { return Reads(aboutTheRival); }));
    EXPECT_TRUE(IsShown("TutorialSwipe"));
    world->Run(1);
    Photograph("arena-plan-rival");
    Click("backButton");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_ArenaFightMode_ArenaLobbyScreen); }));
    world->Run(0.5);
    EXPECT_FALSE(Reads(aboutTheRival));

    // Leaving has ended the lesson, so it is started again, this time to be followed to its end.
    FeaturesTutorialController::StartFeatureTutorial(Unlocks::GamePlan);
    Click("plan");
    ASSERT_TRUE(StepUntil([&] { return Reads(aboutTheRival); }));
    Click("next");
    ASSERT_TRUE(StepUntil([&] { return Reads(aboutThePlan); }));
    EXPECT_FALSE(Reads(aboutTheRival));
    world->Run(1);
    Photograph("arena-plan-first");
    Click("confirmButton");
    EXPECT_TRUE(StepUntil([&] { return !Reads(aboutThePlan); }));
    EXPECT_TRUE(FeaturesTutorialController::IsTutorialFinished(Unlocks::GamePlan));
}

// Players in the test group see the ladder first and can only continue from there.
TEST_F(PlayedArenaTest, TheDivisionLadderOpensBeforeTheFirstVisit) {
    // The group is chosen before the player enters the game, so that it already applies at the
    // first visit to the arena.
    Files::Write(server.Folder() / "settings.json", R"({"cohorts": ["ab_display_arena_progression_test_A"]})");
    ASSERT_NO_FATAL_FAILURE(EnterGymAs("veteran"));
    FeaturesTutorialController::StartFeatureTutorial(Unlocks::ProfessionalLeague);
    // OpenLobby can't be used here: it waits for the lobby right after the fighter is chosen, but
    // in this group the ladder comes in between.
    ASSERT_NO_FATAL_FAILURE(ChooseFighter());
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Division_DivisionOverview); }));
    ASSERT_TRUE(StepUntil([&] { return IsShown("confirmButton"); }));
    Photograph("arena-ladder-lesson");
    EXPECT_FALSE(IsShown("goToArena"));
    Click("confirmButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("goToArena"); }));
    EXPECT_FALSE(IsShown("backButton"));
    EXPECT_FALSE(IsShown("crossButton"));
    // With both buttons hidden, the back key is the remaining way out, and it must not work
    // either.
    Press(Key::Escape);
    world->Run(0.5);
    EXPECT_TRUE(IsAt(Screens::Division_DivisionOverview));
    Photograph("arena-ladder");
    Click("goToArena");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_ArenaFightMode_ArenaLobbyScreen); }));
    EXPECT_TRUE(StepUntil([&] { return IsShown("crossButton"); }));
    EXPECT_GE(FeaturesTutorialController::GetStepCount(Unlocks::ProfessionalLeague), 2);
}

TEST_F(PlayedArenaTest, TheBadgesMoveBeforeTheNewDivisionIsAnnounced) {
    ASSERT_NO_FATAL_FAILURE(EnterGymAs("veteran"));
    ASSERT_NO_FATAL_FAILURE(OpenArena());
    // A local variable, because this test never opens the lobby and so the fixture's member stays
    // empty.
    const FighterPointer fighter = Gym::Current()->GetArenaFighters().front();
    const auto ladder = LeagueDivisionController::LeagueDivisions();
    // Writes both divisions into the fighter's record and opens the popup on it. The position in
    // the ladder is also the position of the badge, and higher positions are better divisions: 3
    // to 4 is a step up, 4 to 2 is two steps down.
    const auto change = [&](std::size_t from, std::size_t to, const std::string& told) {
        fighter->fighterSimpleDTO()->PreviousDivision = ladder[from].first;
        fighter->fighterSimpleDTO()->Division = ladder[to].first;
        PopupSystem::Instance().Show(Popups::ArenaDivisionUpPopup, fighter);
        // Kept short on purpose: the next checks need the moment before the badges move, when the
        // old division is centred and the text isn't there yet.
        world->Run(0.2);
        const ui::Carousel* const badges = Driver::Find("badges")->GetComponent<ui::Carousel>();
        EXPECT_EQ(badges->Centered(), from);
        EXPECT_FALSE(Reads(told));
        Photograph("arena-division-before");
        ASSERT_TRUE(StepUntil([&] { return Reads(told); }, 10));
        EXPECT_EQ(badges->Centered(), to);
        Photograph("arena-division-after");
        Click("next");
        ASSERT_TRUE(StepUntil([&] { return !PopupSystem::Instance().IsShowingPopup(); }));
    };
    change(3, 4, "Up a division");
    change(4, 2, "Down a division"); // the same popup again
}

// The player registers their best fighter before the season. During the season, the fighter fights until the tickets
// are used up.
TEST_F(PlayedArenaTest, PlaysAChampionshipFromRegistrationToWinners) {
    ASSERT_NO_FATAL_FAILURE(EnterGymAs("veteran"));
    // NextTurn is the end of a season that is running and otherwise the start of the next one. If
    // a season is on, one wait therefore leads into the time for registration; the extra minute
    // takes the clock clearly past the turn.
    if (GrandChampionship::IsGrandChampionshipOngoing())
        WaitUntil(GrandChampionship::NextTurn() + TimeSpan::FromMinutes(1));
    ASSERT_NO_FATAL_FAILURE(OpenArena());
    Click("lastWinners");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::GrandChampionWinnersScreen); }));
    world->Run(1);
    Photograph("championship-winners");
    Click("backButton");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_ArenaFightMode_ArenaLandingScreen); }));
    world->Run(0.3);
    Click("championship");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_GrandChampion_GrandChampionRegistrationScreen); }));
    world->Run(0.5);
    Photograph("championship-registration");
    // The same object is used for the whole test; its registration, tickets and activity are read
    // through this pointer as the game updates them.
    const FighterPointer champion = GrandChampionship::GetGrandChampionFighters().front();
    PopupSystem::Instance().Show(Popups::GrandChampionRegistrationPopup, champion->WeightclassID());
    world->Run(0.3);
    Click("confirmButton");
    const auto isIn = [&] {
        return champion->GrandChampionRegistrationStatus() == GcFighterRegistrationStatus::Registered;
    };
    ASSERT_TRUE(StepUntil(isIn));
    world->Run(0.3);
    Photograph("championship-signed-up");

    WaitUntil(GrandChampionship::NextTurn() + TimeSpan::FromMinutes(1));
    // The tickets through this test: 5 at the start of the season, 9 after the chest with its 4, 8
    // after the first fight, and 6 after the lost fight and its rematch.
    ASSERT_TRUE(StepUntil([&] { return champion->GrandChampionTickets() == 5; }, 30));
    // Closes whatever has opened since the registration, so that nothing covers the arena.
    PopupSystem::Instance().HideAll();
    ASSERT_NO_FATAL_FAILURE(OpenArena());
    Click("championship");
    ASSERT_TRUE(StepUntil([&] { return IsShown("RosterFighterInformation") && IsShown("chest"); }));
    Click("chest");
    ASSERT_TRUE(StepUntil([&] { return IsShown("okayButton"); }));
    EXPECT_TRUE(Reads("Championship tickets for each champion: 4"));
    Photograph("championship-pay");
    Click("okayButton");
    EXPECT_TRUE(StepUntil([&] { return champion->GrandChampionTickets() == 9; }));
    Click("order");
    EXPECT_TRUE(StepUntil([&] { return Reads("Most tickets first"); }));
    Photograph("championship-fighters");
    Click("order");
    EXPECT_FALSE(IsShown("buyTickets"));
    const Record<FighterSimpleDTO> known = champion->fighterSimpleDTO();
    // Shows the list a champion without tickets. The change is made on a copy, so that the known
    // record can be put back unchanged afterwards; the server isn't involved. OnFighterUpdated
    // tells the list to look again after each exchange.
    const auto spent = std::make_shared<FighterSimpleDTO>(*known);
    spent->GrandChampionTickets = 0;
    champion->SetFighterSimpleDTO(spent);
    Gym::Current()->OnFighterUpdated();
    EXPECT_TRUE(StepUntil([&] { return IsShown("buyTickets"); }));
    champion->SetFighterSimpleDTO(known);
    Gym::Current()->OnFighterUpdated();
    Click("RosterFighterInformation");
    world->Run(0.5);
    // The welcome doesn't have to appear, so the test accepts both cases and goes on from the same
    // page.
    if (IsShown("gcDisclaimer")) {
        Photograph("championship-welcome");
        Click("next");
        world->Run(0.5);
    }
    Photograph("championship-tickets");
    // The registration page also leads here, even for a fighter who is in the fight club.
    const std::int32_t state = champion->CurrentActivityState();
    // Set only in the game, not on the server. The first click must then bring a message instead
    // of an opponent. After the old state has been put back, the same click leads on.
    champion->SetCurrentActivityState(FighterActivityHelper::Flags(ActivityStateType::Fightclub));
    Click("fightButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("okayButton"); }));
    Click("okayButton");
    champion->SetCurrentActivityState(state);
    Click("fightButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("opponentFigure"); }, 20));
    world->Run(0.5);
    Photograph("championship-opponent");
    EXPECT_FALSE(IsShown("next")) << "the server chooses the opponent";

    // Fights, and continues with the next fight while there are tickets.
    const auto fightOut = [&](bool wins) {
        ASSERT_TRUE(StepUntil([&] { return IsShown("timerAndReadyButtonParent") && IsShown("readyButton"); }));
        // The fight begins in time on every page, but waits while something is open there.
        ASSERT_NO_FATAL_FAILURE(FollowLink("hollowgrip://career", Screens::Fight_Campaign_Index));
        EXPECT_FALSE(IsShown("readyButton"));
        PopupSystem::Instance().ShowMessagePopup("Wait.");
        // 45 seconds make the fight due. The added field fixes its result for this champion, since
        // the test needs a win, a loss and another win in that order.
        Advance(45, R"(, "fight": {"fighter": )" + std::to_string(champion->ID()) + R"(, "wins": )" +
                        (wins ? "true" : "false") + "}");
        world->Run(1);
        EXPECT_TRUE(IsAt(Screens::Fight_Campaign_Index) && IsShown("okayButton"));
        PopupSystem::Instance().HideMessagePopup();
        ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_Arena_Versus); }, 20));
        world->Run(0.5);
        Photograph(wins ? "championship-versus" : "championship-versus-ranked");
        ClickAt(Driver::PlaceOf(*Driver::Find("leftDivision"))); // or anywhere else
        ASSERT_TRUE(StepUntil([&] { return IsShown("exitFight"); }));
        Click("exitFight");
        ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_Arena_Result); }));
        world->Run(1);
        Photograph(wins ? "championship-won" : "championship-lost");
        // This is the button of the result page, not the one from the waiting page; it leads to
        // the page that offers the next fight.
        Click("readyButton");
        ASSERT_TRUE(StepUntil([&] { return IsShown("nextFightButton"); }));
    };
    Click("fight");
    ASSERT_NO_FATAL_FAILURE(fightOut(true));
    EXPECT_FALSE(IsShown("rematchButton")) << "only the loser may ask";
    Photograph("championship-fought");
    const auto event = GameEventController::Instance().GetOngoingGameEventData(GameEventType::ChampionshipDivision);
    ASSERT_TRUE(event);
    EXPECT_GT(event->Score(), 0) << "it may open a chest on the event's page";
    Click("nextFightButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("confirmButton"); }));
    EXPECT_EQ(champion->GrandChampionTickets(), 8);
    Click("confirmButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("opponentFigure"); }, 20));
    world->Run(0.5);

    // A lost fight can be repeated for another ticket.
    Click("fight");
    ASSERT_NO_FATAL_FAILURE(fightOut(false));
    // If the trainer has a tip for this fight, the first one is explained.
    if (StepUntil([&] { return IsShown("confirmButton"); }, 3)) Click("confirmButton");
    world->Run(0.5);
    Click("rematchButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("confirmButton"); }));
    Photograph("championship-rematch");
    // Belongs to the latest opponent, so it keeps its value until the rematch brings a new record.
    // It is called before and after the rematch, and a lower second value shows that the loss has
    // been counted.
    const auto pointsBeforeFight = [] { return FightManager::Instance().LatestRankedOpponent()->SelfMMR; };
    const double before = pointsBeforeFight();
    Click("confirmButton");
    ASSERT_NO_FATAL_FAILURE(fightOut(true));
    EXPECT_LT(pointsBeforeFight(), before) << "the lost fight counts on the page before the next";
    EXPECT_EQ(champion->GrandChampionTickets(), 6);

    // The season ends while the player prepares for the next fight.
    Click("nextFightButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("confirmButton"); }));
    Click("confirmButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("opponentFigure"); }, 20));
    WaitUntil(GrandChampionship::NextTurn());
    // The end of the season isn't noticed on this page: the click still leads to the waiting page,
    // and the message comes only when the player reports ready there.
    Click("fight");
    ASSERT_TRUE(StepUntil([&] { return IsShown("timerAndReadyButtonParent") && IsShown("readyButton"); }));
    Click("readyButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("okayButton"); }));
    Photograph("championship-over");
    Click("okayButton");
    EXPECT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_ArenaFightMode_ArenaLandingScreen); }));

    ScreensManager::Instance().Open(Screens::Manager_HighScore_TopFighter, champion);
    EXPECT_TRUE(Reads(
        ScriptLocalization::Screens_Titles::bestFighter(FighterHelper::WeightClassString(champion->WeightclassID()))));
}

// A player who is away when the season ends is told on return.
TEST_F(PlayedArenaTest, TheChampionshipListClosesWithItsSeason) {
    ASSERT_NO_FATAL_FAILURE(EnterGymAs("veteran"));
    // The opposite of the test above: this one needs a running season, so it waits for the turn
    // only if there is none.
    if (!GrandChampionship::IsGrandChampionshipOngoing())
        WaitUntil(GrandChampionship::NextTurn() + TimeSpan::FromMinutes(1));
    for (const FighterPointer& fighter : GrandChampionship::Candidates(0)) {
        // The callback writes to this variable, which exists for one turn of the loop only, so the
        // answer is awaited before the next fighter. The value that the callback receives is
        // ignored.
        bool isDone = false;
        GrandChampionship::Instance().Register(fighter, {this, [&](bool) { isDone = true; }});
        ASSERT_TRUE(StepUntil([&] { return isDone; }));
    }
    ASSERT_NO_FATAL_FAILURE(OpenArena());
    Click("championship");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_Quick_FighterSelect); }));
    // Covers the championship's list with another screen, so that the season ends while the list
    // is out of sight.
    ScreensManager::Instance().Open(Screens::Division_DivisionOverview, Gym::Current()->OwnedFighters().front());
    WaitUntil(GrandChampionship::NextTurn());
    // No message may disturb the player on an unrelated screen; it is due only when the way back
    // leads to the list.
    EXPECT_FALSE(PopupSystem::Instance().IsShowingPopup());
    ScreensManager::Instance().OpenPreviousBundleScreen();
    ASSERT_TRUE(StepUntil([&] { return IsShown("okayButton"); }));
    Photograph("championship-too-late");
    Click("okayButton");
    EXPECT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_ArenaFightMode_ArenaLandingScreen); }));
}

}
}
