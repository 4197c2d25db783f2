/*
 * Plays fights through the client's screens against a running server, from the hub or the campaign
 * through the choice of a fighter, the preparation, the arena, the result and the breakdown to the
 * page that follows. The fixture's helpers each cover one stretch and start where the one before
 * ends: FindOpponent, GetReady, SkipToResult, LeaveArena. FightInCampaign joins several of them.
 * Decide fixes who wins, and other levers sent with Pull make the server refuse, delay or empty a
 * response. The tests check that the player ends on the right page, and that progress and payments
 * are counted once.
 */
#include "PlayedGame.h"
#include "base/ui/ListRow.h"
#include "client/campaign/Screens.h"
#include "client/fighters/PageScreens.h"
#include "client/fighters/Screens.h"
#include "client/fights/FightManager.h"
#include "client/fights/FightScreens.h"
#include "client/fights/HistoryFight.h"
#include "client/fights/Screens.h"
#include "client/gym/Gym.h"
#include "client/link/Ask.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/screens/Screens.h"
#include "client/social/inbox/Screens.h"
#include "client/startup/CredentialStorage.h"
#include "client/training/Screens.h"
#include "client/widgets/MilestoneChest.h"
#include "shared/messages/Fighters.h"
#include "shared/messages/Operations.h"

namespace tolvex {
namespace {

struct PlayedFightTest : PlayedGame {
    void EnterGym() {
        StartAgreed();
        ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    }
    bool IsAt(VekScreen_Type screen) const { return ScreensManager::Instance().CurrentScreenTypeIs(screen); }
    // Kept without outer braces, so that it can be sent alone or in front of further members of
    // the same JSON object.
    std::string decision; // of all further fights, for levers that must keep it
    // Decides all further fights of the first fighter in the visible list.
    void Decide(bool wins) {
        // The row is recognised by its index and not by the order in which components are found.
        // The list must be visible by now: without a matching row the ID stays 0, and the decision
        // applies to none of the player's fighters.
        std::int64_t fighter = 0;
        for (const ui::ListRow* row : world->FindComponents<ui::ListRow>())
            if (row->Object().Name() == "RosterFighterInformation" && row->Index() == 0) fighter = row->Id();
        decision = R"("fight": {"fighter": )" + std::to_string(fighter) + R"(, "wins": )" + (wins ? "true}" : "false}");
        Pull("{" + decision + "}");
    }
    void OpenCampaign() {
        Click("campaign");
        ASSERT_TRUE(StepUntil([&] { return IsShown("fightButton"); }));
    }
    // Goes from the hub to an opponent for the first fighter.
    void FindOpponent(bool wins) {
        // Decide stands between the appearance of the list and the click on it, since it reads the
        // fighter's ID from the first row. The helper ends with the opponent found but not yet
        // accepted, so the caller still has to click "fight".
        Click("fight");
        ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_Quick_FightOpponentTypeSelect); }));
        Click("quickFight");
        ASSERT_TRUE(StepUntil([&] { return IsShown("RosterFighterInformation"); }));
        Decide(wins);
        Click("RosterFighterInformation");
        ASSERT_TRUE(StepUntil([&] { return IsShown("opponentFigure"); }, 20));
        world->Run(0.5);
    }
    // Confirms that the player is ready.
    void GetReady() {
        // The result and the breakdown have a button of the same name, so the parent of the timer
        // is needed to recognise the preparation. The loading title is expected without a wait: it
        // must replace the page with the click itself, even before the server has answered.
        ASSERT_TRUE(StepUntil([&] { return IsShown("timerAndReadyButtonParent") && IsShown("readyButton"); }));
        world->Run(0.5);
        Click("readyButton");
        EXPECT_TRUE(IsShown("loadingTitle")) << "there is nothing left to prepare";
    }
    void Watch() {
        Click("fight");
        ASSERT_NO_FATAL_FAILURE(GetReady());
        ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_Arena_Versus); }));
    }
    // Starts on the versus screen, whose own button begins the fight, and leaves the fight as soon
    // as that is possible. The button that leads on is found even while it is hidden, so the same
    // area can be read before and after the tap.
    void SkipToResult() {
        Click("fight");
        ASSERT_TRUE(StepUntil([&] { return IsShown("exitFight"); }));
        Click("exitFight");
        ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_Arena_Result); }));
        const auto* const wayOn = Driver::Find("readyButton")->GetComponent<ui::Area>();
        EXPECT_FALSE(wayOn->IsVisible()) << "the result is shown first";
        Click("word");
        EXPECT_EQ(wayOn->FinalAlpha(), 1) << "a tap shows the rest at once";
    }
    // Goes from the campaign screen to the result.
    void FightInCampaign(std::optional<bool> wins = {}) {
        // Without a value, an earlier decision stays in force, as it holds for the further fights
        // of that fighter.
        Click("fightButton");
        ASSERT_TRUE(StepUntil([&] { return IsShown("RosterFighterInformation"); }));
        if (wins) Decide(*wins);
        Click("RosterFighterInformation");
        ASSERT_NO_FATAL_FAILURE(GetReady());
        ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_Arena_Versus); }));
        SkipToResult();
    }
    // Presses the button of the result and then that of the breakdown. It doesn't wait for the
    // page behind them, because this depends on where the fight began and on links that came in
    // meanwhile; the caller has to wait for it.
    void LeaveArena() {
        Click("readyButton");
        ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_Arena_Breakdown); }));
        Click("readyButton");
        EXPECT_TRUE(IsShown("loadingTitle")) << "the window stays black until the next page is ready";
    }
};

TEST_F(PlayedFightTest, LeadsFromTheHubIntoTheArenaAndBack) {
    ASSERT_NO_FATAL_FAILURE(EnterGym());
    Photograph("fight-kinds");
    ASSERT_NO_FATAL_FAILURE(FindOpponent(true));
    Photograph("fight-found");
    Click("fight");
    ASSERT_TRUE(StepUntil([&] { return IsShown("readyButton"); }));
    Photograph("fight-opponent");
    ASSERT_NO_FATAL_FAILURE(GetReady());
    ASSERT_TRUE(StepUntil([&] { return IsShown("redName"); }));
    Photograph("fight-entrance");
    ASSERT_TRUE(StepUntil([&] { return IsShown("blueName"); }));
    Photograph("fight-entrance-blue");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_Arena_Versus); }));
    Photograph("fight-versus");
    ASSERT_NO_FATAL_FAILURE(SkipToResult());
    Photograph("fight-result");
    EXPECT_TRUE(Reads("Winner"));
    // The link is held back and not dropped: the result stays, and the inbox opens once the arena
    // has been left.
    Application::Get().OnLink("hollowgrip://inbox");
    world->Run(0.5);
    EXPECT_TRUE(IsAt(Screens::Fight_Arena_Result)) << "a link would hide the result";
    ASSERT_NO_FATAL_FAILURE(LeaveArena());
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Social_Inbox); }));
    Press(Key::Escape);
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    // A fight may change the speed of the world. If it weren't restored, the pages after the arena
    // would run at the wrong pace.
    EXPECT_EQ(World::Current().GetTime().Scale(), 1);

    // Watches the replay.
    Record<FightHistoryDTO> past;
    // Runs when the response arrives, so the record is null until then and the test waits for it
    // below. If the list of fights were empty, at() would throw.
    const auto received = [&](const FightHistoryResponse& response) { past = response.Fights.at(0); };
    Ask(Operations::FightHistoryOp, {.FighterId = Gym::Current()->OwnedFighterIDs().at(0), .TakeCount = 5},
        {this, received});
    ASSERT_TRUE(StepUntil([&] { return past != nullptr; }));
    ScreensManager::Instance().Open(Screens::Fight_HistoryFightInfo, HistoryFight{.entry = past});
    ASSERT_TRUE(StepUntil([&] { return IsShown("replayButton"); }));
    Photograph("fight-past");
    Click("leftSide");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fighter_Information); }));
    ScreensManager::Instance().OpenPreviousBundleScreen();
    ASSERT_TRUE(StepUntil([&] { return IsShown("replayButton"); }));
    Click("replayButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("exitFight"); }));
    world->Run(8);
    Click("CallButton");
    EXPECT_TRUE(Reads("Growl!")) << "the corner's call is shown";
    Photograph("fight-replay");
    Click("exitFight");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_Arena_Result); }));
    Click("word");
    Click("readyButton");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_Arena_Breakdown); }));
    world->Run(2);
    Photograph("fight-breakdown");
    Click("readyButton");
    // A replay returns to the page it was started from, unlike a new fight, which leads back to
    // the hub.
    EXPECT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_HistoryFightInfo); }));

    // The fight's record or the opponent is deleted.
    constexpr std::int64_t none = 999'999'999;
    // Both IDs are saved first, because openAnew overwrites them in the record and the later cases
    // need the real ones again.
    const std::int64_t fight = past->Id, opponent = past->BlueId;
    const auto openAnew = [&](std::int64_t id, std::int64_t blueId) {
        // Changes a copy, so that a page which still holds the former record isn't altered. Going
        // to the main screen in between makes the history page load its data anew.
        past = std::make_shared<FightHistoryDTO>(*past);
        past->Id = id;
        past->BlueId = blueId;
        ScreensManager::Instance().OpenMainScreen();
        ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
        world->Run(0.5);
        ScreensManager::Instance().Open(Screens::Fight_HistoryFightInfo, HistoryFight{.entry = past});
    };
    // Three cases follow. With only the opponent missing, the replay remains but no rematch is
    // offered. With only the fight missing, the replay remains without the knockouts. With both
    // missing, there is nothing to show, and the notice leads back to the gym.
    ASSERT_NO_FATAL_FAILURE(openAnew(fight, none));
    ASSERT_TRUE(StepUntil([&] { return IsShown("replayButton"); }));
    EXPECT_FALSE(IsShown("rematchButton"));
    EXPECT_TRUE(IsShown("knockouts"));
    Photograph("fight-past-nobody");
    ASSERT_NO_FATAL_FAILURE(openAnew(none, opponent));
    ASSERT_TRUE(StepUntil([&] { return IsShown("replayButton"); }));
    EXPECT_FALSE(IsShown("knockouts")) << "numbers of today";
    ASSERT_NO_FATAL_FAILURE(openAnew(none, none));
    ASSERT_TRUE(StepUntil([&] { return Reads("This fight can't be shown."); }));
    Click("okayButton");
    EXPECT_TRUE(StepUntil([&] { return IsInGym(); }));
}

TEST_F(PlayedFightTest, EnterLeadsThroughTheArena) {
    ASSERT_NO_FATAL_FAILURE(EnterGym());
    ASSERT_NO_FATAL_FAILURE(FindOpponent(true));
    Click("fight");
    ASSERT_NO_FATAL_FAILURE(GetReady());
    ASSERT_TRUE(StepUntil([&] { return IsShown("redName"); }));
    world->Run(1);
    // Two presses in quick succession, as from an impatient player. They may end the introduction,
    // but the second must not go on to start the fight, so the versus screen has to be open after
    // both. Only the third press begins it.
    Press(Key::Enter);
    world->Run(0.6);
    Press(Key::Enter);
    world->Run(0.6);
    ASSERT_TRUE(IsAt(Screens::Fight_Arena_Versus)) << "the second press was meant for the introduction too";
    Press(Key::Enter);
    ASSERT_TRUE(StepUntil([&] { return IsShown("exitFight"); }));
    Click("exitFight");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_Arena_Result); }));
    // The button that leads on is hidden at first. The pause lets the result play out by itself,
    // where SkipToResult shortens it with a tap.
    world->Run(2);
    Press(Key::Enter);
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_Arena_Breakdown); }));
    world->Run(2);
    Press(Key::Enter);
    EXPECT_TRUE(StepUntil([&] { return !IsAt(Screens::Fight_Arena_Breakdown); }));
}

// The link arrives during the fight, and covers the campaign before it has loaded the next opponent.
TEST_F(PlayedFightTest, ShowsTheNextOpponentOfTheCampaignAfterALink) {
    ASSERT_NO_FATAL_FAILURE(EnterGym());
    ASSERT_NO_FATAL_FAILURE(OpenCampaign());
    ASSERT_NO_FATAL_FAILURE(FightInCampaign(true));
    // Arrives on the result page and is held back until the arena is left, so its page opens just
    // as the campaign returns and begins to load.
    Application::Get().OnLink("hollowgrip://5");
    ASSERT_NO_FATAL_FAILURE(LeaveArena());
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::AllHistory); }));
    world->Run(0.5);
    ASSERT_TRUE(IsShown("GymUnlockProgressPopup"));
    Press(Key::Escape); // closes the notice and leaves the page below it
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_Campaign_Index); }));
    EXPECT_TRUE(StepUntil([&] { return Reads("Stage 2"); }, 5));
}

TEST_F(PlayedFightTest, LeavesTheArenaIfTheFighterWasReleasedOnAnotherDevice) {
    ASSERT_NO_FATAL_FAILURE(EnterGym());
    ASSERT_NO_FATAL_FAILURE(OpenCampaign());
    ASSERT_NO_FATAL_FAILURE(FightInCampaign(true));
    Click("readyButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("nextFightButton"); }));
    const std::int64_t fighter = FightManager::Instance().LatestFightWrapper()->LeftFighter->ID();
    // Sent directly to the server and not through the fighter's page, which is how a removal on
    // another device looks to this client. The test then waits until the gym knows of it, as the
    // next click has to meet a fighter who is already gone.
    Ask(Operations::FighterRemoveOp, FighterRemoveRequest::For(fighter));
    ASSERT_TRUE(StepUntil([&] { return !Gym::Current()->IsFighterOwned(fighter); }));
    world->Run(0.5);
    Click("nextFightButton");
    ASSERT_TRUE(StepUntil([&] { return Reads("has left the gym"); }));
    Photograph("fight-fighter-gone");
    Click("okayButton");
    EXPECT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_Campaign_Index); }));
}

TEST_F(PlayedFightTest, ACampaignChestIsGoneEvenIfTheResponseWasLost) {
    ASSERT_NO_FATAL_FAILURE(EnterGym());
    ASSERT_NO_FATAL_FAILURE(OpenCampaign());
    ASSERT_NO_FATAL_FAILURE(FightInCampaign(true));
    ASSERT_NO_FATAL_FAILURE(LeaveArena());
    // Looks for the chests on each call, because the campaign may rebuild them after a claim. The
    // first chest is the one that the won stage has unlocked.
    const auto isReady = [&] {
        const auto chests = world->FindComponents<MilestoneChest>();
        return !chests.empty() && chests.front()->CurrentStatus() == MilestoneStatus::UNLOCKED;
    };
    ASSERT_TRUE(StepUntil(isReady));
    // Empties the response to one claim. The client can't tell whether the chest was paid, and
    // must find out from the server that it is no longer ready.
    Pull(R"({"path": "GameRequest/CollectCampaignMilestoneReward", "times": 1, "body": ""})");
    Click("MilestoneChest");
    ASSERT_TRUE(StepUntil([&] { return IsShown("contents"); }));
    Click("button");
    ASSERT_TRUE(StepUntil([&] { return IsShown("okayButton"); }));
    Click("okayButton");
    EXPECT_TRUE(StepUntil([&] { return !isReady(); }, 20));
}

TEST_F(PlayedFightTest, ClimbsTheCampaignStepByStep) {
    ASSERT_NO_FATAL_FAILURE(EnterGym());
    ASSERT_NO_FATAL_FAILURE(OpenCampaign());
    Photograph("campaign");
    ASSERT_NO_FATAL_FAILURE(FightInCampaign(true));
    ASSERT_NO_FATAL_FAILURE(LeaveArena());
    ASSERT_TRUE(StepUntil([&] { return IsShown("victoryStage"); }));
    Photograph("campaign-won");
    ASSERT_TRUE(StepUntil([&] { return IsShown("fightButton"); }));
    EXPECT_TRUE(Reads("Stage 2"));
    EXPECT_EQ(Owned(CurrencyType::CampaignCoins), 2);
    Photograph("campaign-next");

    // The first chest gives its contents once.
    const std::int64_t cash = UserController::UserEconomy().Gold().Count;
    Click("MilestoneChest");
    ASSERT_TRUE(StepUntil([&] { return IsShown("contents"); }));
    Photograph("campaign-chest");
    Click("button");
    ASSERT_TRUE(StepUntil([&] { return !PopupSystem::Instance().IsShowingPopup(); }, 20));
    EXPECT_GT(UserController::UserEconomy().Gold().Count, cash);
    world->Run(1.5);
    Photograph("campaign-chest-next");

    // Starts the game again, so the coins and the stage have to come from the server. The victory
    // was shown before the restart and must not be shown twice.
    StartAgreed();
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    EXPECT_EQ(Owned(CurrencyType::CampaignCoins), 2);
    ASSERT_NO_FATAL_FAILURE(OpenCampaign());
    EXPECT_TRUE(Reads("Stage 2"));
    EXPECT_FALSE(IsShown("victoryStage")) << "already celebrated";

    ASSERT_NO_FATAL_FAILURE(FightInCampaign());
    // Begins on the result page and goes from the breakdown straight into the next fight, without
    // returning to the campaign.
    const auto goOn = [&] {
        Click("readyButton");
        ASSERT_TRUE(StepUntil([&] { return IsShown("nextFightButton"); }));
        Click("nextFightButton");
        ASSERT_NO_FATAL_FAILURE(GetReady());
        ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_Arena_Versus); }));
        ASSERT_NO_FATAL_FAILURE(SkipToResult());
    };
    ASSERT_NO_FATAL_FAILURE(goOn());
    ASSERT_NO_FATAL_FAILURE(LeaveArena());
    ASSERT_TRUE(StepUntil([&] { return IsShown("victoryStage"); }));
    // After the restart the player stands at stage 2. FightInCampaign wins it and goOn wins stage
    // 3, which the celebration names before the button for stage 4 appears. One more win therefore
    // leads to "Stage 5" at the end.
    EXPECT_TRUE(Reads("Stage 3")) << "the last stage won";

    // However the player leaves the arena, the next fight is ready.
    ASSERT_TRUE(StepUntil([&] { return IsShown("fightButton"); }));
    ASSERT_NO_FATAL_FAILURE(FightInCampaign());
    // Leaves from the result page without the breakdown, by a way that no button was pressed for.
    // The victory must be counted all the same.
    FightManager::Instance().LeaveArena();
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }, 30));
    ASSERT_NO_FATAL_FAILURE(OpenCampaign());
    EXPECT_TRUE(Reads("Stage 5"));
}

TEST_F(PlayedFightTest, ThePlayerCanGoBackAndLeaveBeforeAFight) {
    ASSERT_NO_FATAL_FAILURE(EnterGym());
    ASSERT_NO_FATAL_FAILURE(OpenCampaign());
    Click("fightButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("RosterFighterInformation"); }));
    Click("RosterFighterInformation");
    ASSERT_TRUE(StepUntil([&] { return IsShown("readyButton"); }));
    // During the preparation there is a way back but no way straight out. Each step back opens the
    // page before it, and only the campaign's own page has the cross that leads to the gym.
    EXPECT_FALSE(IsShown("crossButton"));
    Click("backButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("RosterFighterInformation"); }));
    Photograph("fight-mind-changed");
    EXPECT_FALSE(IsShown("readyButton")) << "no fighter is chosen";
    Click("backButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("fightButton"); }));
    Click("crossButton");
    EXPECT_TRUE(StepUntil([&] { return IsInGym(); }));
}

// The player looks at other pages before the fight.
TEST_F(PlayedFightTest, BeginsInTimeWhileAnotherPageIsOpen) {
    OpenWorld();
    // The stored ID selects the account, so it has to be written before EnterGym starts the game.
    CredentialStorage::Write("DeviceId", "veteran");
    ASSERT_NO_FATAL_FAILURE(EnterGym());
    ASSERT_NO_FATAL_FAILURE(FindOpponent(true));
    Click("fight");
    ASSERT_TRUE(StepUntil([&] { return IsShown("readyButton"); }));
    ASSERT_NO_FATAL_FAILURE(FollowLink("hollowgrip://career", Screens::Fight_Campaign_Index));
    Photograph("fight-left-for-link");
    // The timer and the button belong to the preparation and must not lie over the campaign, where
    // the currencies are shown instead. After the return it is the other way round.
    EXPECT_FALSE(IsShown("readyButton"));
    EXPECT_FALSE(IsShown("timerPanel"));
    EXPECT_TRUE(IsShown("CurrencyPrice"));
    Click("backButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("readyButton"); }));
    Photograph("fight-back-from-link");
    EXPECT_TRUE(IsShown("timerPanel"));
    EXPECT_FALSE(IsShown("CurrencyPrice"));

    ASSERT_NO_FATAL_FAILURE(FollowLink("hollowgrip://career", Screens::Fight_Campaign_Index));
    // Moves close to the end of the preparation while the campaign is open. Nobody presses the
    // ready button here: the countdown has to appear over the other page, and the arena must open
    // by itself.
    Advance(175);
    ASSERT_TRUE(StepUntil([&] { return IsShown("FightCountdown") || IsShown("countdownObject"); }, 5));
    Photograph("fight-begins-soon");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_Arena_Versus); }, 30));
    ASSERT_NO_FATAL_FAILURE(SkipToResult());
    ASSERT_NO_FATAL_FAILURE(LeaveArena());
    EXPECT_TRUE(StepUntil([&] { return IsInGym(); }));
}

TEST_F(PlayedFightTest, ADefeatedPlayerIsOfferedARematch) {
    // Set before EnterGym, which opens the window. 1024 by 768 is a ratio of 4:3, where the pages
    // have less width than on a wide screen.
    window = {.width = 1024, .height = 768, .hidden = true};
    ASSERT_NO_FATAL_FAILURE(EnterGym());
    ASSERT_NO_FATAL_FAILURE(FindOpponent(false));
    Photograph("fight-found-4-3");
    Click("fight");
    ASSERT_TRUE(StepUntil([&] { return IsShown("wins"); }));
    // Reads the label anew on each call, because the rematch builds another page. An opponent with
    // 12 wins before the fight must show 13 afterwards, which proves that the page doesn't reuse
    // the old numbers.
    const auto winsOfOpponent = [] { return std::stoi(Driver::Find("wins")->GetComponent<ui::Label>()->Text()); };
    const int winsBefore = winsOfOpponent();
    ASSERT_NO_FATAL_FAILURE(GetReady());
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_Arena_Versus); }));
    Photograph("fight-versus-4-3");
    ASSERT_NO_FATAL_FAILURE(SkipToResult());
    EXPECT_TRUE(Reads("Defeat"));
    Photograph("fight-result-4-3");
    ASSERT_TRUE(IsShown("rematchButton"));
    Click("rematchButton");
    Click("confirmButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("timerAndReadyButtonParent"); }));
    world->Run(0.5);
    Photograph("fight-rematch"); // must show nothing of the last fight
    EXPECT_EQ(winsOfOpponent(), winsBefore + 1);
    ASSERT_NO_FATAL_FAILURE(GetReady());
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_Arena_Versus); }));
}

TEST_F(PlayedFightTest, ADefeatLeadsThePlayerToHelp) {
    ASSERT_NO_FATAL_FAILURE(EnterGym());
    ASSERT_NO_FATAL_FAILURE(OpenCampaign());
    for (int easy = 0; easy < 3; ++easy) { // nobody loses these fights
        ASSERT_NO_FATAL_FAILURE(FightInCampaign(true));
        ASSERT_NO_FATAL_FAILURE(LeaveArena());
        ASSERT_TRUE(StepUntil([&] { return IsShown("victoryStage"); }));
        ASSERT_TRUE(StepUntil([&] { return IsShown("fightButton"); }));
    }
    // The fourth fight replaces the earlier decision and can be lost, so the breakdown offers ways
    // to improve.
    ASSERT_NO_FATAL_FAILURE(FightInCampaign(false));
    Click("readyButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("mind"); }));
    Photograph("fight-defeat-ways");
    Click("mind");
    EXPECT_TRUE(StepUntil([&] { return IsAt(Screens::Training_MentalTrainingScreen); }));
    // Leaving the arena also opens a page. The two seconds give a late main screen time to appear,
    // which would cover the training the player has chosen.
    world->Run(2);
    EXPECT_TRUE(IsAt(Screens::Training_MentalTrainingScreen)) << "the main screen opened on top";
    ASSERT_TRUE(StepUntil([] { return !PopupSystem::Instance().IsShowingPopup(); })); // the way to the next gym
    Press(Key::Escape);
    EXPECT_TRUE(StepUntil([&] { return IsInGym(); }));
}

TEST_F(PlayedFightTest, ARefusedFightAndALostConnectionEndOnAUsableScreen) {
    ASSERT_NO_FATAL_FAILURE(EnterGym());
    ASSERT_NO_FATAL_FAILURE(FindOpponent(true));
    // The refusal is ordered only when the preparation is open, and for one request. An earlier
    // order could be used up by another request on the way there.
    const auto refuse = [&](int code, const std::string& answer) {
        Click("fight");
        ASSERT_TRUE(StepUntil([&] { return IsShown("readyButton"); }));
        Pull(R"({"path": "Fight", "times": 1, "code": )" + std::to_string(code) + "}");
        ASSERT_NO_FATAL_FAILURE(GetReady());
        ASSERT_TRUE(StepUntil([&] { return IsShown(answer); }, 30));
    };
    // After the first code the opponent is still there, so refuse can be called again without a
    // new search. The second code ends in the gym, which is why FindOpponent follows it.
    ASSERT_NO_FATAL_FAILURE(refuse(32436, "okayButton"));
    Click("okayButton");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_Quick_QuickfightFound); }))
        << "the countdown of the preparation is over";
    world->Run(0.5);

    ASSERT_NO_FATAL_FAILURE(refuse(32625, "cancelButton"));
    Photograph("fight-refused");
    Click("cancelButton");
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }, 30));

    ASSERT_NO_FATAL_FAILURE(FindOpponent(true));
    Click("fight");
    ASSERT_TRUE(StepUntil([&] { return IsShown("readyButton"); }));
    // The server stops before the player is ready, so the request for the fight meets no one. The
    // notice must appear while the request is kept for the restart.
    server.Kill();
    ASSERT_NO_FATAL_FAILURE(GetReady());
    EXPECT_TRUE(StepUntil([&] { return PopupSystem::Instance().IsShowingPopup(); }, 30));
    Photograph("fight-offline");
    server.Start();
    // The request is sent again, and the fight continues.
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_Arena_Versus); }, 30));
    ASSERT_NO_FATAL_FAILURE(SkipToResult());
    ASSERT_NO_FATAL_FAILURE(LeaveArena());
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    EXPECT_EQ(World::Current().GetTime().Scale(), 1);

    // Repeats the first steps of FindOpponent without calling it, since that helper waits for an
    // opponent and none may be sought here. The fighter has just fought, and the text must be
    // there right after the click.
    Click("fight");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_Quick_FightOpponentTypeSelect); }));
    Click("quickFight");
    ASSERT_TRUE(StepUntil([&] { return IsShown("RosterFighterInformation"); }));
    Click("RosterFighterInformation");
    EXPECT_TRUE(Reads("still has to rest for")) << "the player hears it before the search for an opponent";
    Photograph("fight-rest");
}

TEST_F(PlayedFightTest, AFightThatTheGameCannotShowLeadsToTheHub) {
    ASSERT_NO_FATAL_FAILURE(EnterGym());
    const auto fail = [](std::int64_t, std::int64_t) { throw std::runtime_error("The response is nonsense."); };
    // The handler throws when the fight has been accepted and is about to be shown, in place of a
    // response that the client can't use. The player must get a notice and a way to the hub, not a
    // black window.
    FightManager::Instance().OnQuickFightStarted += {this, fail};
    ASSERT_NO_FATAL_FAILURE(FindOpponent(true));
    Click("fight");
    ASSERT_NO_FATAL_FAILURE(GetReady());
    ASSERT_TRUE(StepUntil([&] { return IsShown("okayButton"); }));
    Click("okayButton");
    EXPECT_TRUE(StepUntil([&] { return IsInGym(); }));
}

// The server holds the fight, the response gets lost, and the game reloads its data.
TEST_F(PlayedFightTest, AFightWhoseResponseIsLostIsHeldAndPaidOnce) {
    ASSERT_NO_FATAL_FAILURE(EnterGym());
    const auto lose = [&](const std::string& operation) {
        ASSERT_TRUE(StepUntil([&] { return IsShown("timerAndReadyButtonParent") && IsShown("readyButton"); }));
        // Repeats the decision, as a lever without it would drop it. For "Fight" the server gets
        // {"fight": {...}, "path": "GameRequest/Fight", "times": 1, "body": ""}: it holds the
        // fight, but the answer comes empty.
        Pull("{" + decision + R"(, "path": "GameRequest/)" + operation + R"(", "times": 1, "body": ""})");
        ASSERT_NO_FATAL_FAILURE(GetReady());
        ASSERT_TRUE(StepUntil([&] { return IsShown("confirmButton"); }));
        // Waits first for the loading to begin and then for its end. Waiting only for the end
        // could succeed at once, before the reload has started.
        ASSERT_TRUE(StepUntil([] { return !LoadingManager::Instance().DoneFullLoading(); }));
        ASSERT_TRUE(StepUntil([] { return LoadingManager::Instance().DoneFullLoading(); }));
    };
    ASSERT_NO_FATAL_FAILURE(FindOpponent(false));
    Click("fight");
    ASSERT_NO_FATAL_FAILURE(lose("Fight"));
    // Asks for the same fight again and must receive the one already held, so the arena opens as
    // if nothing had been lost.
    Click("confirmButton"); // tries again
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_Arena_Versus); }));
    ASSERT_NO_FATAL_FAILURE(SkipToResult());

    // After a while, the old response doesn't count any more.
    const std::int32_t credits = Owned(CurrencyType::Credits);
    Click("rematchButton");
    Click("confirmButton");
    ASSERT_NO_FATAL_FAILURE(lose("Fight"));
    DeviceClock::Advance(TimeSpan::FromMinutes(3));
    Click("confirmButton");
    ASSERT_TRUE(StepUntil([&] { return Reads("This already worked"); }));
    Photograph("fight-held-already");
    Click("okayButton");
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }, 30));
    EXPECT_EQ(Owned(CurrencyType::Credits), credits - 5);

    ASSERT_NO_FATAL_FAILURE(OpenCampaign());
    Click("fightButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("RosterFighterInformation"); }));
    Decide(true);
    Click("RosterFighterInformation");
    ASSERT_NO_FATAL_FAILURE(lose("CampaignFight"));
    DeviceClock::Advance(TimeSpan::FromMinutes(3));
    Click("confirmButton");
    ASSERT_TRUE(StepUntil([&] { return Reads("This already worked"); }));
    Click("okayButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("RosterFighterInformation"); }));
    Click("backButton");
    // The campaign has moved on although the player never saw the fight: the server held and won
    // it when the response was lost.
    EXPECT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_Campaign_Index) && Reads("Stage 2"); }));
}

// The player presses "Try again" in the notice about the lost connection, which restarts the game's loading. The
// response to the fight arrives meanwhile, or never. If the game has finished loading by then, it asks the player first.
struct FightAfterReloadTest : PlayedFightTest, testing::WithParamInterface<const char*> {};

TEST_P(FightAfterReloadTest, TheFightIsStillShown) {
    ASSERT_NO_FATAL_FAILURE(EnterGym());
    ASSERT_NO_FATAL_FAILURE(FindOpponent(true));
    Click("fight");
    ASSERT_TRUE(StepUntil([&] { return IsShown("readyButton"); }));
    Pull(GetParam());
    ASSERT_NO_FATAL_FAILURE(GetReady());
    // Gives the request time to leave before the loading starts again, since the test is about a
    // fight that is already under way.
    world->Run(0.5);
    LoadingManager::Instance().SplashReloadGame();
    // Which of the two comes first depends on whether the loading ends before the fight arrives.
    // Both are right, and the question is answered only if it was asked.
    ASSERT_TRUE(StepUntil([&] { return IsShown("confirmButton") || IsAt(Screens::Fight_Arena_Versus); }, 90));
    if (IsShown("confirmButton")) Click("confirmButton");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_Arena_Versus); }));
    ASSERT_NO_FATAL_FAILURE(SkipToResult());
    ASSERT_NO_FATAL_FAILURE(LeaveArena());
    EXPECT_TRUE(StepUntil([&] { return IsInGym(); }));
}

// Both levers hold back one response by the same delay, and in the second it is empty even when it
// comes. Later requests are answered normally, so the fight can still be fetched.
INSTANTIATE_TEST_SUITE_P(Response, FightAfterReloadTest,
                         testing::Values(R"({"path": "GameRequest/Fight", "times": 1, "delay": 600})",
                                         R"({"path": "GameRequest/Fight", "times": 1, "delay": 600, "body": ""})"));

TEST_F(PlayedFightTest, FightsAFriendsFighter) {
    OpenWorld();
    CredentialStorage::Write("DeviceId", "veteran"); // an account with friends
    ASSERT_NO_FATAL_FAILURE(EnterGym());
    Click("fight");
    ASSERT_TRUE(StepUntil([&] { return IsShown("friendlyFight"); }));
    // Takes the friendly way from the same page where FindOpponent chooses the quick fight: first
    // a manager among the friends, then that manager's fighters.
    Click("friendlyFight");
    ASSERT_TRUE(StepUntil([&] { return IsShown("FriendlyManagerOpponentElement"); }));
    Photograph("fight-friends");
    Click("FriendlyManagerOpponentElement");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_Quick_FriendlyFighterSelect); }));
    Photograph("fight-friends-fighters");
}

}
}
