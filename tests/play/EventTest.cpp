/*
 * Plays timed events by moving the clock: an event from its poster to the letter with its rewards,
 * the fight pass with its free and paid rows, and the rankings of teams and champions. The fixture
 * enters as "veteran", closes the popups of the start, and treats an event as running once its
 * server data have come. The tests compute how far to advance from the event's own dates and then
 * wait until the page follows. The clock moves forwards, so the order of the steps matters: what
 * belongs to the time before an event or during it has to be checked before the next advance.
 */
#include "PlayedGame.h"

#include "base/core/Texts.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Picture.h"
#include "client/events/GameEventController.h"
#include "client/events/Screens.h"
#include "client/events/views/RewardProgressionDisplay.h"
#include "client/link/Ask.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/shop/IAPController.h"
#include "client/social/inbox/Screens.h"
#include "client/widgets/MilestoneChest.h"
#include "shared/data/Storage.h"
#include "shared/messages/Operations.h"
#include "shared/messages/Shop.h"
#include "shared/messages/Teams.h"

namespace tolvex {
namespace {

struct EventTest : PlayedGame {
    // Only once the game also has the data of the server, which come a moment after the start.
    static GameEventController::Pointer Running(GameEventType type) {
        const auto event = GameEventController::Instance().GetOngoingGameEventData(type);
        return event && event->HasBackendData() ? event : nullptr;
    }
    void EnterAsVeteran() {
        ASSERT_NO_FATAL_FAILURE(EnterGymAs("veteran"));
        ASSERT_TRUE(StepUntil([&] { return IAPController::Get().IsStoreReady(); }));
        world->Run(1);
        // Several popups may greet the player, so Escape is pressed until none is left. Otherwise
        // they would catch the clicks of the tests.
        while (PopupSystem::Instance().IsShowingPopup())
            Press(Key::Escape);
    }
    // A poster without a texture is still loading. With no posters at all the answer is true as
    // well, so the test first waits for a text of the page.
    bool HavePostersCome() const {
        return std::ranges::all_of(world->FindComponents<ui::Picture>(), [](const ui::Picture* picture) {
            return picture->Object().Name() != "posterGraphic" || picture->GetTexture();
        });
    }
    void OpenFromHub(const std::string& button, VekScreen_Type screen) {
        Click(button);
        ASSERT_TRUE(StepUntil([&] { return ScreensManager::Instance().CurrentScreenTypeIs(screen); }));
        world->Run(1);
    }
};

// The event centre is open when an event begins. The player takes part, opens a chest, competes with others and gets a
// prize at the end.
TEST_F(EventTest, IsPlayedFromItsPosterToItsPrize) {
    ASSERT_NO_FATAL_FAILURE(EnterAsVeteran());
    const auto row = Storage::GetGrid<GameEventGSI>()->First(&GameEventGRSI::Type, GameEventType::BuyDiscipline);
    // Whole seconds from the server's present time to the date, with fractions cut off. The lambda
    // reads the clock at each call, so it stays right after an advance.
    const auto until = [](DateTime date) {
        return static_cast<std::int64_t>((date - CustomDate::ServerNow()).TotalSeconds());
    };
    // Stops one hour before the beginning. If that is 10000 seconds away, the clock moves by 6400.
    Advance(until(row->GetNextInstance(CustomDate::ServerNow())) - 3600);
    ASSERT_NO_FATAL_FAILURE(OpenFromHub("events", Screens::GameEvents_GameEventsOverview));
    ASSERT_TRUE(StepUntil([&] { return Reads("Starts in"); }));
    ASSERT_TRUE(StepUntil([&] { return HavePostersCome(); }));
    const auto& posters = world->FindComponents<ui::ListView>().front()->Rows();
    EXPECT_TRUE(posters.front()->Object().Find("dot")->ActiveSelf())
        << "a running event is new until the player leaves";
    EXPECT_FALSE(posters.back()->Object().Find("dot")->ActiveSelf()) << "an event that is over isn't new";
    Photograph("events");
    EXPECT_TRUE(Reads("Ended 4 days ago"));
    EXPECT_TRUE(Reads("Over")) << "an event that ended long ago";
    EXPECT_FALSE(Running(GameEventType::BuyDiscipline));
    // The hour that was left and 100 seconds more, so the event has just begun.
    Advance(3700);
    ASSERT_TRUE(StepUntil([&] { return Running(GameEventType::BuyDiscipline) != nullptr; }, 10));
    world->Run(0.5);

    const auto event = Running(GameEventType::BuyDiscipline);
    WaitUntilLoaded();
    // Looks the row up again at each call, since the list may have been rebuilt after the page was
    // left. The event must be in the list, because the result is dereferenced without a check.
    const auto poster = [&]() -> SceneObject& {
        const auto& posters = world->FindComponents<ui::ListView>().front()->Rows();
        return (*std::ranges::find(posters, event->GameEventId(), [](const auto& row) { return row->Id(); }))->Object();
    };
    Click(poster());
    ASSERT_TRUE(StepUntil([&] { return IsShown("milestoneHandler"); }));
    Photograph("event-begun");
    Pull(R"({"deed": {"to": "veteran", "action": "ReadXDisciplineScrolls", "count": 2}})");
    ASSERT_TRUE(StepUntil([&] { return event->Score() > 0; }, 10)) << "the page updates by itself";
    world->Run(1.5);
    Photograph("event-points");

    // Read before the chest is opened, so that the wait below can notice its content arriving.
    const std::int32_t cash = Owned(CurrencyType::Cash);
    Click("SmallMilestoneChest");
    ASSERT_TRUE(StepUntil([&] { return IsShown("MilestoneContentsDisplay"); }));
    world->Run(0.4);
    ClickWithin("MilestoneContentsDisplay", "button");
    ASSERT_TRUE(StepUntil([&] { return Owned(CurrencyType::Cash) > cash; }, 10));
    world->Run(1);
    Photograph("event-chest");
    while (PopupSystem::Instance().IsShowingPopup())
        Press(Key::Escape);
    // The loop above has closed the popups, so this Escape leaves the page of the event.
    Press(Key::Escape);
    ASSERT_TRUE(StepUntil(
        [&] { return ScreensManager::Instance().CurrentScreenTypeIs(Screens::GameEvents_GameEventsOverview); }));
    WaitUntilLoaded();
    world->Run(0.5);
    // Looks for the row of this event alone, as others in the list may still have a dot.
    for (const auto& one : world->FindComponents<ui::ListView>().front()->Rows())
        if (one->Id() == event->GameEventId())
            EXPECT_FALSE(one->Object().Find("dot")->ActiveSelf()) << "the event has nothing new";
    Click(poster());
    ASSERT_TRUE(StepUntil([&] { return IsShown("milestoneHandler"); }));

    // A day and a half passes while the event is still running.
    Advance(36 * 3600);
    Photograph("event-later");
    Click("leaderBoardButton");
    EXPECT_TRUE(StepUntil([&] { return IsShown("GameEventLeaderboard") && Reads("Old Hand"); }, 15));
    Photograph("event-ranking");
    Click("rewardsTab");
    world->Run(0.5);
    Photograph("event-places");
    Press(Key::Escape);

    // Enough points for the second chest, which the check of its threshold below confirms. They
    // have to come before the end of the event.
    Pull(R"({"deed": {"to": "veteran", "action": "ReadXDisciplineScrolls", "count": 600}})");
    // Two minutes past the end, to be clearly after it.
    Advance(until(event->EndDate()) + 120);
    ASSERT_TRUE(StepUntil([&] { return !Running(GameEventType::BuyDiscipline); }, 10));
    world->Run(0.5);
    Photograph("event-over");
    EXPECT_FALSE(IsShown("goToEventButton"));

    // After another day the rewards are in a letter, also for players who still look at the event.
    const auto chests = world->FindComponents<MilestoneChest>();
    // Makes sure that the points suffice for the second chest. If it is locked later, that can't
    // be for lack of points.
    ASSERT_GE(event->Score(), chests.at(1)->Data().RequiredTreshold);
    Advance(25 * 3600);
    Click(chests.at(1)->Object());
    ASSERT_TRUE(StepUntil([&] { return IsShown("MilestoneContentsDisplay"); }));
    EXPECT_EQ(chests.at(1)->CurrentStatus(), MilestoneStatus::LOCKED);
    Press(Key::Escape);
    ScreensManager::Instance().Open(Screens::Social_Inbox);
    const std::string title = Texts::Find("InboxMessages/Title/gameEvent.restTitle").value_or("");
    ASSERT_TRUE(StepUntil([&] { return Reads(title); }));
    world->Run(0.5);
    // The places are collected before the first click, because opening a letter changes the labels
    // on screen.
    std::vector<Vector2> letters; // another one brings forgotten rewards of daily tasks
    for (const ui::Label* label : world->FindComponents<ui::Label>())
        if (label->Text() == title) letters.push_back(Driver::PlaceOf(label->Object()));
    // Opens the letters with this title one after the other and stops at the first that names the
    // event.
    EXPECT_TRUE(std::ranges::any_of(letters, [&](Vector2 letter) {
        ClickAt(letter);
        return StepUntil([&] { return Reads(event->gameEventStorageData().Name() + ": "); }, 2);
    }));
    Photograph("event-letter");
}

// Points, a reward for everybody, and the pass, which unlocks the second row immediately.
TEST_F(EventTest, TheFightPassHasTwoRowsOfRewards) {
    // Set before the game starts. The width is used again below to tell which rewards are in view.
    window = {.width = 2400, .height = 1080, .hidden = true};
    ASSERT_NO_FATAL_FAILURE(EnterAsVeteran());
    ASSERT_NO_FATAL_FAILURE(OpenFromHub("fightPass", Screens::FightPass_FightPassScreen));
    Photograph("pass-first");
    ASSERT_TRUE(StepUntil([&] { return IsShown("FightPassPromotionPopup"); }, 10));
    Photograph("pass-season");
    Press(Key::Escape);
    Click("objectives");
    ASSERT_TRUE(StepUntil([&] { return IsShown("FightPassObjectivesPopup"); }));
    Photograph("pass-tasks");
    Press(Key::Escape);
    ASSERT_TRUE(StepUntil([&] { return !IsShown("FightPassObjectivesPopup"); }));
    world->Run(0.5);
    const auto season = Running(GameEventType::SeasonalFightPass);
    const auto& left = *Driver::Find("buyPointsLimitLabel")->GetComponent<ui::Label>();
    // Each purchase brings 10 points. Both the score and the label have to change before the next
    // click, as they may arrive at different times.
    for (const int points : {10, 20}) {
        const std::string before = left.Text();
        Click("buyPoints"); // disabled until the server reports the remaining purchases
        ASSERT_TRUE(StepUntil([&] { return season->Score() == points && left.Text() != before; }, 10));
        world->Run(0.5); // the second click of a double click buys nothing
    }
    world->Run(2);
    Photograph("pass-points");
    Click("freeSlot");
    // The one click has to leave no free reward unclaimed.
    ASSERT_TRUE(StepUntil([&] { return season->GetUnclaimedMilestones().empty(); }, 10));

    ClickWithin("eliteFightPassDisplay", "button");
    ASSERT_TRUE(StepUntil([&] { return IsShown("FightPassSummaryPopup"); }));
    world->Run(0.5);
    Photograph("pass-summary");
    ClickWithin("FightPassSummaryPopup", "button");
    ASSERT_TRUE(StepUntil([&] { return IsShown("PaymentWindow"); }));
    world->Run(0.4);
    ClickWithin("PaymentWindow", "buy");
    ASSERT_TRUE(StepUntil([&] { return IsShown("closeButton"); }));
    Click("closeButton");
    // The points collected so far count for the paid row too, so buying the pass leaves exactly
    // one reward to take there.
    ASSERT_TRUE(StepUntil([&] { return season->GetUnclaimedPremiumMilestones().size() == 1; }, 10));
    world->Run(1);
    Photograph("pass-open");
    Click("premiumSlot");
    EXPECT_TRUE(StepUntil([&] { return season->GetUnclaimedPremiumMilestones().empty(); }, 10));
    world->Run(0.5);
    Photograph("pass-taken");

    // Two of the 20 purchases of a week are used, which leaves 18. Seven days later it is 20
    // again.
    EXPECT_TRUE(Reads("Left this week: 18"));
    Advance(7 * 86400);
    EXPECT_TRUE(StepUntil([&] { return Reads("Left this week: 20"); }, 20)) << "the open page shows the new limit";

    // The track moves on to the next reward once that is out of view. Sooner, the player would press another one.
    for (int bought = 0; bought < 15; ++bought) {
        bool isPaid = false;
        Ask(Operations::BuyFightPassPointsOp, {}, {.settled = {this, [&] { isPaid = true; }}});
        ASSERT_TRUE(StepUntil([&] { return isPaid; }));
    }
    // The purchases above were sent directly, past the page, so the game is told to fetch the
    // event again.
    GameEventController::Instance().UpdateGameEvent(season->InstanceID(), {});
    // The 20 points from before and 15 times 10 make 170.
    ASSERT_TRUE(StepUntil([&] { return season->Score() >= 170; }));
    // Finds the slot of the lowest unclaimed reward, provided that it can be claimed. It gives
    // null if there is none on screen, which the loop below checks before each tap.
    const auto next = [&]() -> RewardProgressionNodeSlot* {
        for (auto* slot : world->FindComponents<RewardProgressionNodeSlot>())
            if (slot->RewardData()->ID == season->RewardProgression().GetLowestUnclaimedMilestoneID() &&
                slot->RewardData()->RewardStatus == RewardProgressionNodeStatus::Claimable)
                return slot;
        return nullptr;
    };
    for (int taken = 0; taken < 14; ++taken) {
        ASSERT_TRUE(next());
        const SceneObject& pressed = next()->Object();
        const float place = Driver::PlaceOf(pressed).x;
        next()->OnTap();
        WaitUntilLoaded();
        world->Run(0.5);
        // In this window of 2400, a slot left of 2000 has to stay where it was pressed. Nearer to
        // the right edge, the track may move.
        if (place < window.width - 400) EXPECT_EQ(Driver::PlaceOf(pressed).x, place);
    }
    EXPECT_LT(Driver::PlaceOf(next()->Object()).x, window.width);

    const auto& rewards = season->RewardProgression().RewardCollection();
    OrderedMap<std::int64_t, double> complete;
    // Uses the key of the last reward as the score, which completes the pass without buying the
    // remaining points. The collection must not be empty.
    complete[season->InstanceID()] = std::prev(rewards.end())->first;
    GameEventController::Instance().UpdateScores(complete);
    EXPECT_TRUE(StepUntil([&] { return !IsShown("buyPoints"); })) << "more points would bring nothing";
    Photograph("pass-complete");
}

TEST_F(EventTest, TeamsAndChampionsHaveTheirOwnRankings) {
    ASSERT_NO_FATAL_FAILURE(EnterAsVeteran());
    // Without a team of his own, the veteran would have no part in the team rankings.
    Ask(Operations::CreateTeamOp,
        {.Name = "Night Watch", .Tag = "NW", .Description = "We train.", .BadgeIcon = 2, .BadgeBackground = 3},
        {.settled = {this, [] {}}});
    // Moves to five hours after the next beginning of the event and opens its ranking. If it
    // begins in 7200 seconds, the clock advances by 7200 + 18000 = 25200.
    const auto look = [&](GameEventType type, const std::string& row, const std::string& picture) {
        const auto event = Storage::GetGrid<GameEventGSI>()->First(&GameEventGRSI::Type, type);
        Advance(static_cast<std::int64_t>(
                    (event->GetNextInstance(CustomDate::ServerNow()) - CustomDate::ServerNow()).TotalSeconds()) +
                5 * 3600);
        ASSERT_TRUE(StepUntil([&] { return Running(type) != nullptr; }, 20));
        PopupSystem::Instance().Show(Popups::GameEventLeaderboard, Running(type));
        world->Run(0.1); // the rows of the previous ranking disappear
        EXPECT_TRUE(StepUntil([&] { return IsShown(row); }, 15)) << picture;
        // The ranking of the team challenge has no tab for rewards, the other two have one.
        EXPECT_EQ(IsShown("rewardsTab"), type != GameEventType::TeamChallenge) << picture;
        Photograph(picture);
        Press(Key::Escape);
        world->Run(0.5);
    };
    // Each call starts from the time the last one left behind and computes the next beginning from
    // there, so the three can follow one another.
    look(GameEventType::TeamFightclub, "HighScoreTeamFiller", "event-teams");
    look(GameEventType::ChampionshipDivision, "HighscoreFighterFiller", "event-champions");
    look(GameEventType::TeamChallenge, "HighScoreTeamFiller", "event-bosses");
}

}
}
