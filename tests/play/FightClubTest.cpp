/*
 * Plays the fight club through the client's own screens against a running server: a fighter joins
 * with a ticket, the club fills, fights are held and a prize is paid. The fixture's helpers click,
 * wait with StepUntil for what should appear, and move time on with Advance, while Wins supplies
 * the text that fixes the results of a fighter. A test goes through EnterAsVeteran and OpenClubs
 * before it joins, then takes the club from the current screen and compares its state with what
 * the player sees. The last two tests open the page for joining directly.
 */
#include "client/fightclubs/FightClub.h"
#include "PlayedGame.h"
#include "base/ui/ListView.h"
#include "client/appearance/AnimatorCommunicator.h"
#include "client/events/GameEventController.h"
#include "client/fightclubs/Screens.h"
#include "client/fightclubs/views/FightClubFighterInformation.h"
#include "client/fightclubs/views/FightClubWorldParent.h"
#include "client/fights/FightManager.h"
#include "client/fights/FightScreens.h"
#include "client/fights/views/Fight.h"
#include "client/gym/Gym.h"
#include "client/gym/GymHooks.h"
#include "client/gym/visit/Screens.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/training/Trainings.h"
#include "shared/data/Storage.h"
#include "shared/messages/Items.h"
#include "shared/messages/Training.h"
#include "texts/Popups.h"

namespace tolvex {
namespace {

using TournamentController::FightClub;

// A fatal assertion returns only from the function or lambda it stands in. Callers therefore wrap
// the asserting helpers in ASSERT_NO_FATAL_FAILURE, or the test would go on from a page it never
// reached.
struct FightClubTest : PlayedGame {
    bool IsAt(VekScreen_Type screen) const { return ScreensManager::Instance().CurrentScreenTypeIs(screen); }
    // A popup may cover the gym after the start and would catch later clicks. Escape is pressed
    // only if one is open, because without a popup the same key leaves the page.
    void EnterAsVeteran() {
        ASSERT_NO_FATAL_FAILURE(EnterGymAs("veteran"));
        world->Run(1);
        if (PopupSystem::Instance().IsShowingPopup()) Press(Key::Escape);
    }
    void OpenClubs() {
        ScreensManager::Instance().Open(Screens::Fight_FightClub_FightClubLobby);
        ASSERT_TRUE(StepUntil([&] { return IsShown("ticketsLabel"); }));
        world->Run(0.5);
        Photograph("club-lobby");
        Click("standard");
        ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_FightClub_FightClubSelectionWatch); }));
    }
    // The button lies where the last page had one, so a double click there doesn't press it.
    void Join() {
        world->Run(0.4);
        Click("join");
    }
    static FightClub::ClubPointer ShownClub() {
        // The cast to a reference throws std::bad_cast if the current screen doesn't have a club
        // as its subject, so a wrong page ends the test here instead of yielding a null club.
        return dynamic_cast<ScreenOf<FightClub::ClubPointer>&>(*ScreensManager::Instance().CurrentScreen()).Subject();
    }
    // Presses the button of the first listed fighter who fits.
    template<class Fits>
    void ActOn(Fits fits) {
        // Returning together with the action ends both loops: only one fighter is acted on, and
        // the lists aren't read again after the page may have changed.
        for (const auto* list : world->FindComponents<ui::ListView>())
            for (int i = 0; i < list->Count(); ++i)
                if (const auto& entry = list->EntryAt<FightClubEntry>(i); fits(*entry.participant->FighterData))
                    return entry.onAction();
        FAIL() << "no fighter fits";
    }
    // Confirms the question that shows the ticket counter. Its button has the same name as the one
    // Join presses on the page before, so the counter must be visible before the click.
    void Enter() {
        ASSERT_TRUE(StepUntil([&] { return IsShown("userTicketCounter"); }));
        world->Run(0.5);
        Click("join");
        ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_FightClub_FightClubVoid); }));
    }
    // This fighter's training has ended: the player sees its result first, and then joins.
    void EnterWithTrainedFighter() {
        Join();
        ASSERT_TRUE(StepUntil([&] { return IsShown("act"); }));
        world->Run(0.5);
        ASSERT_NO_FATAL_FAILURE(ActOn([](const FighterInfo& fighter) { return fighter.HasTrainingPointsToCollect(); }));
        ASSERT_TRUE(StepUntil([&] { return IsShown("SkillChangeScreen"); }));
        world->Run(1);
        // The ticket question, for which Enter waits, comes only after the training's result is
        // closed.
        PopupSystem::Instance().CurrentShowingPopup()->CloseOnBackButton();
        Enter();
    }
    // The hall shows the eight fighters of this club, with dark figures in place of those who will join, and of those
    // who will reach the next stages.
    void ExpectHallOf(const FightClub::ClubPointer& club) {
        ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_FightClub_FightClubVoid); }));
        EXPECT_EQ(ShownClub(), club);
        // Eight fighters, four places in the next stage and two in the final make 14 figures. Two
        // clubs can have the same count, so the player's own fighter among the corners tells whose
        // hall this is.
        EXPECT_TRUE(StepUntil(
            [&] {
                const auto* const hall = FightClubWorldParent::ActiveInstance();
                return hall && hall->Corners().contains(club->UserFighter()->ID()) &&
                       hall->Object().GetComponentsInChildren<AnimatorCommunicator>().size() == 14;
            },
            5));
    }
    // Decides the fighter's next fights, in the last second.
    static std::string Wins(std::int64_t fighter, bool wins) {
        // Begins with a comma because it is appended to a JSON object that already has a member.
        // For fighter 7 and a win, {"pass": 1200 is followed by , "fight": {"fighter": 7,
        // "ending": "Points", "wins": true} and the caller's closing brace.
        return R"(, "fight": {"fighter": )" + std::to_string(fighter) + R"(, "ending": "Points", "wins": )" +
               (wins ? "true}" : "false}");
    }
    // In small steps, like a waiting player.
    template<class Done>
    void WaitUntil(Done done, int step, int most, const std::string& levers = "") {
        // The condition is tested before each step, so no time passes if it holds already, and
        // once more after the last one. A step of 8 and at most 12 rounds allow 8 * 12 = 96
        // seconds. The levers go along with each step and thus cover fights that begin during the
        // wait.
        for (int i = 0; i < most && !done(); ++i) {
            Advance(step, levers);
            world->Run(0.3);
        }
        ASSERT_TRUE(done());
    }
};

// The player enters a fighter, sees others join, is taken to the fight and collects the promised prize.
TEST_F(FightClubTest, IsPlayedFromTheFirstTicketToThePrize) {
    ASSERT_NO_FATAL_FAILURE(EnterAsVeteran());
    ASSERT_NO_FATAL_FAILURE(OpenClubs());
    Join();
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_FightClub_FightClubSelectionJoin) && IsShown("act"); }));
    world->Run(0.5);
    Photograph("club-join");
    Click("act");
    ASSERT_TRUE(StepUntil([&] { return IsShown("userTicketCounter"); }));
    world->Run(0.5);
    Photograph("club-ticket");
    Click("join");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_FightClub_FightClubVoid); }));
    const FightClub::ClubPointer club = ShownClub();
    ASSERT_TRUE(StepUntil([&] { return FightClubWorldParent::ActiveInstance() && club->UserFighter(); }));
    const std::int64_t fighter = club->UserFighter()->ID();
    // With four participants already here, the next wait would end at once and the filling of the
    // club would not be seen.
    EXPECT_LT(club->SignedUpParticipants(), 4);
    ASSERT_NO_FATAL_FAILURE(WaitUntil([&] { return club->SignedUpParticipants() >= 4; }, 8, 12));
    Photograph("club-filling");
    ASSERT_NO_FATAL_FAILURE(WaitUntil([&] { return club->State() == TournamentState::Ongoing; }, 8, 12));
    world->Run(1);
    Photograph("club-ready");
    EXPECT_EQ(FightClubWorldParent::ActiveInstance()->Corners().size(), 8U);

    // The last seconds are counted down over the club, and the fight opens automatically.
    const std::string wins = Wins(fighter, true);
    // Stops five seconds before the fight, so that the countdown runs in real steps: with 65
    // seconds left, it advances by 60. The result is handed over now, since it has to be known
    // before the fight is decided.
    Advance(static_cast<int>(ServerDateTime::LeftUntil(*club->GetNextFightTime()).TotalSeconds()) - 5, wins);
    ASSERT_TRUE(StepUntil([&] { return IsShown("countdownObject"); }, 10));
    EXPECT_FALSE(FightManager::Instance().IsInArena());
    world->Run(1.4);
    Photograph("club-countdown");
    ASSERT_TRUE(StepUntil([&] { return FightManager::Instance().IsInArena(); }, 60));
    EXPECT_FALSE(FightManager::Instance().ShowingAReplay());
    EXPECT_EQ(FightManager::Instance().LatestFightWrapper()->LeftFighter->ID(), fighter);

    // The club continues after a crash of the game and the server.
    server.Kill(SIGKILL);
    server.Start();
    ASSERT_NO_FATAL_FAILURE(EnterAsVeteran());
    FightClub::Instance().CreateClubsAndParticipants({});
    // Looks the participant up on each call, since there may be none until the data has arrived.
    // For the same reason isPaid tests for null before it reads the state.
    const auto participant = [&] { return FightClub::Instance().GetParticipant(fighter); };
    const auto isPaid = [&] {
        return participant() && participant()->ParticipationState == ParticipantStatus::WaitingForClaim;
    };
    ASSERT_NO_FATAL_FAILURE(WaitUntil(isPaid, 20, 40, wins));
    EXPECT_TRUE(participant()->HasWonLatestFightClub);
    ASSERT_NO_FATAL_FAILURE(OpenClubs());
    ASSERT_TRUE(StepUntil([&] { return IsShown("act"); }));
    world->Run(0.5);
    Photograph("club-prize");
    // Adds up the entries for cash and passes over other items: 100 and 50 would promise 150. This
    // is read before the claim, while the participant still waits for the prize.
    std::int32_t promised = 0;
    for (const ItemIdCount& item : FightClub::GetCurrentPlacementRewards(*participant()))
        if (item.ItemId == static_cast<std::int16_t>(CurrencyType::Cash)) promised += item.Count;
    const std::int32_t before = Owned(CurrencyType::Cash);
    Click("act");
    // Waits for any change and compares the amount afterwards, so a wrong prize is reported with
    // its numbers and not as a timeout.
    ASSERT_TRUE(StepUntil([&] { return Owned(CurrencyType::Cash) != before; }));
    EXPECT_EQ(Owned(CurrencyType::Cash), before + promised);
}

// The player returns to the club when the fight has begun. After losing it, they stay and see who wins.
TEST_F(FightClubTest, ContinuesWithoutADefeatedFighter) {
    ASSERT_NO_FATAL_FAILURE(EnterAsVeteran());
    ASSERT_NO_FATAL_FAILURE(OpenClubs());
    ASSERT_NO_FATAL_FAILURE(EnterWithTrainedFighter());
    const FightClub::ClubPointer club = ShownClub();
    ASSERT_TRUE(StepUntil([&] { return FightClubWorldParent::ActiveInstance() && club->UserFighter(); }));
    const std::string loses = Wins(club->UserFighter()->ID(), false);
    ASSERT_NO_FATAL_FAILURE(WaitUntil([&] { return club->State() == TournamentState::Ongoing; }, 8, 24));
    // Outside the hall the fight must not open by itself. Two seconds after its start the player
    // is still on this page, and only the click on the button leads into the arena.
    Press(Key::Escape);
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_FightClub_FightClubSelectionWatch) && IsShown("act"); }));
    Advance(static_cast<int>(ServerDateTime::LeftUntil(*club->GetNextFightTime()).TotalSeconds()) + 2, loses);
    EXPECT_FALSE(FightManager::Instance().IsInArena());
    Click("act");
    ASSERT_TRUE(StepUntil([&] { return FightManager::Instance().IsInArena() && IsShown("exitFight"); }, 60));
    Fight::Current()->ResultAfterSkip();
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_Arena_Breakdown); }));
    world->Run(20);
    Photograph("club-breakdown");
    ASSERT_TRUE(IsAt(Screens::Fight_Arena_Breakdown)) << "the player is still reading why the fighter lost";
    if (PopupSystem::Instance().IsShowingPopup()) Press(Key::Escape);
    Click("readyButton");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_FightClub_FightClubVoid); }));
    // Up to 20 * 20 = 400 seconds, with the defeat repeated in each step, because the club learns
    // of the elimination only when its own time has come.
    ASSERT_NO_FATAL_FAILURE(WaitUntil([&] { return club->IsUserEliminated(); }, 20, 20, loses));
    world->Run(2);
    Photograph("club-beaten");
    EXPECT_FALSE(IsShown("gameplanButtonObj"));
    EXPECT_TRUE(Reads(club->UserFighter()->LastName() + " is out"));
    ASSERT_TRUE(StepUntil([&] { return IsShown("claim"); }));
    const std::int32_t before = Owned(CurrencyType::Cash);
    Click("claim");
    EXPECT_TRUE(StepUntil([&] { return Owned(CurrencyType::Cash) > before; }));
    EXPECT_TRUE(StepUntil([&] { return IsShown("GenericRewardPopup"); }));
    Photograph("club-beaten-prize");
    EXPECT_FALSE(IsShown("claim"));
    // The final takes place while the connection is lost.
    Service::Get<INetworkService>().Disconnect();
    Pull(R"({"pass": 1200)" + loses + "}");
    world->Run(1);
    SyncTime(); // reconnects
    // Asks the club object taken before the connection was lost. The winner must therefore reach
    // that object after the reconnection, and not just a newly made one.
    ASSERT_TRUE(StepUntil([&] { return club->GetWinner() != nullptr; }, 20));
    world->Run(3);
    Photograph("club-winner");

    constexpr std::int64_t rival = 20; // a manager created by the server
    VisitGym(rival);
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Social_GymVisit); }));
    Press(Key::Escape);
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_FightClub_FightClubVoid); }));
    // Being back on the screen isn't enough: after the visit to another gym, the hall must exist
    // and have fighters in its corners again.
    EXPECT_TRUE(StepUntil([] {
        const auto* const hall = FightClubWorldParent::ActiveInstance();
        return hall && !hall->Corners().empty();
    }));
    Photograph("club-after-visit");
}

// A link leads into a second club while the first one is open.
TEST_F(FightClubTest, ShowsOnEachPageItsOwnClub) {
    ASSERT_NO_FATAL_FAILURE(EnterAsVeteran());
    ASSERT_NO_FATAL_FAILURE(OpenClubs());
    Join();
    ASSERT_TRUE(StepUntil([&] { return IsShown("act"); }));
    world->Run(0.5);
    Click("act");
    ASSERT_NO_FATAL_FAILURE(Enter());
    const FightClub::ClubPointer first = ShownClub();
    ASSERT_NO_FATAL_FAILURE(ExpectHallOf(first));

    ASSERT_NO_FATAL_FAILURE(FollowLink("hollowgrip://14", Screens::Fight_FightClub_FightClubLobby));
    Click("standard");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_FightClub_FightClubSelectionWatch); }));
    ASSERT_NO_FATAL_FAILURE(EnterWithTrainedFighter());
    const FightClub::ClubPointer second = ShownClub();
    // If both entries had led into the same club, the comparisons below would hold without proving
    // anything.
    ASSERT_NE(first, second);
    ASSERT_NO_FATAL_FAILURE(ExpectHallOf(second));
    Photograph("club-second");

    // Goes back the way the player came: from the second hall to its selection, to the lobby, and
    // with one more Escape to the first hall. That page has to show the first club again, although
    // the second was opened later.
    for (const VekScreen_Type screen :
         {Screens::Fight_FightClub_FightClubSelectionWatch.type, Screens::Fight_FightClub_FightClubLobby.type}) {
        Press(Key::Escape);
        ASSERT_TRUE(StepUntil([&] { return IsAt(screen); }));
        world->Run(0.5);
    }
    Press(Key::Escape);
    ASSERT_NO_FATAL_FAILURE(ExpectHallOf(first));
    Photograph("club-first");
}

TEST_F(FightClubTest, AsksNobodyWithoutATicketToPayForTheEndOfATraining) {
    ASSERT_NO_FATAL_FAILURE(EnterAsVeteran());
    // Only a training that raises the level must end before the fighter may join.
    for (const TrainingDTO& training : std::vector(Trainings::All())) {
        TrainingDTO longer = training;
        longer.SKillId = static_cast<std::int32_t>(AllSkillsEnum::Punches);
        longer.InitialSkillPoints = 0;
        longer.Multiplier = 100;
        Trainings::Update(longer);
    }
    const auto chooseTrained = [&] {
        ScreensManager::Instance().Open(Screens::Fight_FightClub_FightClubSelectionJoin, false);
        ASSERT_TRUE(StepUntil([&] { return IsShown("act"); }));
        // The training must still be running. A fighter with points to collect would be shown the
        // result instead of the question.
        ActOn([](const FighterInfo& fighter) { return fighter.IsTraining() && !fighter.HasTrainingPointsToCollect(); });
        world->Run(0.5);
    };
    ASSERT_NO_FATAL_FAILURE(chooseTrained());
    EXPECT_TRUE(IsShown("confirmButton")) << "with a ticket, the question is useful";
    Press(Key::Escape);

    // Count is left out, which stands for no tickets. Without one, the ticket counter must come in
    // place of the question about paying.
    const std::array none{CountableItemDTO{.BaseItemId = static_cast<std::int16_t>(CurrencyType::TournamentTicket)}};
    UserController::UserEconomy().UpdateCountableItem(none);
    ASSERT_NO_FATAL_FAILURE(chooseTrained());
    EXPECT_TRUE(IsShown("userTicketCounter")) << "shows that a ticket is missing";

    // The question stays open, so that the player can get a ticket and confirm again.
    ClickWithin("JoinFightClubPopup", "join");
    ASSERT_TRUE(StepUntil([&] { return Reads(ScriptLocalization::Screens_Popup::NotEnoughFightClubTickets); }));
    world->Run(0.5);
    Press(Key::Escape);
    const std::array one{
        CountableItemDTO{.BaseItemId = static_cast<std::int16_t>(CurrencyType::TournamentTicket), .Count = 1}};
    UserController::UserEconomy().UpdateCountableItem(one);
    // The ticket arrives while the popup is open, so both the popup's counter and the label on the
    // page below must follow. The space in "1 " keeps a text such as "10 tickets" from passing.
    ASSERT_TRUE(IsShown("userTicketCounter"));
    EXPECT_EQ(Driver::Find("userTicketCounter")->GetComponent<ui::Label>()->Text(), "1");
    const std::string onPage = Driver::Find("ticketsAvailableLabel")->GetComponent<ui::Label>()->Text();
    EXPECT_TRUE(onPage.starts_with("1 ")) << onPage;
}

// Otherwise players could pay for the end of a training in vain.
TEST_F(FightClubTest, AsksNobodyToJoinAnEventThatIsOver) {
    ASSERT_NO_FATAL_FAILURE(EnterAsVeteran());
    const auto event = Storage::GetGrid<GameEventGSI>()->First(&GameEventGRSI::Type, GameEventType::Fightclub);
    // An event that starts in 3600 seconds and lasts 7200 ends in 10800, so the test advances by
    // 10740 and has a minute left. The later 61 seconds pass the end by one.
    const DateTime end = event->GetNextInstance() + event->Duration;
    Advance(static_cast<std::int64_t>(ServerDateTime::LeftUntil(end).TotalSeconds()) - 60);
    const auto isOn = [] { return GameEventController::Instance().IsGameEventOngoing(GameEventType::Fightclub); };
    ASSERT_TRUE(StepUntil(isOn));
    ScreensManager::Instance().Open(Screens::Fight_FightClub_FightClubSelectionJoin, true);
    ASSERT_TRUE(StepUntil([&] { return IsShown("act"); }));
    Click("act");
    ASSERT_TRUE(StepUntil([&] { return IsShown("JoinFightClubPopup"); }));
    Advance(61);
    const std::string isOver = ScriptLocalization::Screens_popup::FightClubEventEnded;
    EXPECT_TRUE(StepUntil([&] { return Reads(isOver) && !IsShown("JoinFightClubPopup"); }, 5));
    Press(Key::Escape);
    ASSERT_TRUE(StepUntil([&] { return !Reads(isOver); }));
    // The page itself is still open after the notice. Choosing a fighter in training, who would
    // otherwise lead to the question about paying, must bring up the notice again.
    ASSERT_NO_FATAL_FAILURE(ActOn([](const FighterInfo& fighter) { return fighter.IsTraining(); }));
    EXPECT_TRUE(Reads(isOver));
}

}
}
