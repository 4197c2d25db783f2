/*
 * Plays official tournaments and private cups from sign-up to prize, including cancelled, expired,
 * refused and unanswered ones. A test enters as a known login, which leads to the hub, and then
 * opens screens and clicks through them. PassTo and Advance move the time on, and Wins adds to
 * such a jump that a given fighter wins. Pull delays, fails or empties single responses or pushes
 * events, to bring about orders of arrival that are rare in play. The last test runs a second game
 * on the same server, which takes its orders as text.
 */
#include "PlayedGame.h"
#include "base/ui/Button.h"
#include "base/ui/ListView.h"
#include "base/ui/TextInput.h"
#include "client/fighters/FighterChoice.h"
#include "client/fighters/NavigationBundlesHelper.h"
#include "client/fighters/PageScreens.h"
#include "client/fighters/Screens.h"
#include "client/fights/FightManager.h"
#include "client/fights/FightScreens.h"
#include "client/fights/Screens.h"
#include "client/gym/Gym.h"
#include "client/link/CustomNetwork.h"
#include "client/player/UserController.h"
#include "client/player/UserData.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserTeam.h"
#include "client/privatetournaments/PrivateTournamentsController.h"
#include "client/privatetournaments/Screens.h"
#include "client/privatetournaments/views/PrivateTournamentSliderElement.h"
#include "client/screens/NotificationManager.h"
#include "client/social/inbox/Screens.h"
#include "client/startup/CredentialStorage.h"
#include "client/startup/DeepLinkShare.h"
#include "client/tournaments/OfficialTournaments.h"
#include "client/tournaments/Screens.h"
#include "client/tournaments/views/TournamentFighterSlot.h"
#include "client/widgets/TabsPanel.h"
#include "shared/enums/InboxMessageType.h"
#include "shared/messages/Inbox.h"
#include "shared/protocol/ServerOperationMapper.h"
#include "support/OtherGame.h"
#include "texts/Errors.h"
#include "texts/Popups.h"
#include "texts/Tournaments.h"

namespace tolvex {
namespace {

using namespace ScriptLocalization;
using TournamentController::OfficialTournaments;

struct TournamentTest : PlayedGame {
    // A piece of JSON that starts with a comma, because it is appended to other members and isn't
    // valid alone. Wins(42) gives , "fight": {"fighter": 42, "wins": true}.
    static std::string Wins(std::int64_t fighter) {
        return R"(, "fight": {"fighter": )" + std::to_string(fighter) + R"(, "wins": true})";
    }
    bool IsAt(VekScreen_Type screen) const { return ScreensManager::Instance().CurrentScreenTypeIs(screen); }
    // Returns the first component of this type whose object has the name. It throws if there is
    // none, so wait with IsShown or IsAt before calling it.
    template<class T>
    T& The(const std::string& name) {
        for (T* found : world->FindComponents<T>())
            if (found->Object().Name() == name) return *found;
        throw std::logic_error("There is no " + name);
    }
    void EnterAsVeteran() { EnterAs("veteran"); }
    void EnterAs(const std::string& login) {
        OpenWorld();
        // The login serves as the device's id. It has to be stored before the game starts, which
        // then signs in as this player.
        CredentialStorage::Write("DeviceId", login);
        StartAgreed();
        ASSERT_NO_FATAL_FAILURE(ReachHub());
    }
    // Closes the shop's offers in the hub.
    void ReachHub() {
        ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
        // Offers may pop up a moment after the gym is shown, so a check without this pause could
        // miss them and leave one open over the hub.
        world->Run(1);
        if (PopupSystem::Instance().IsShowingPopup()) Press(Key::Escape);
        ASSERT_TRUE(StepUntil([&] { return !PopupSystem::Instance().IsShowingPopup(); }));
    }
    // Jumps just behind the moment, on the server's clock. The levers travel with the same jump,
    // so they apply to fights that take place during it.
    void PassTo(DateTime moment, const std::string& levers = "") {
        // The cast drops fractions of a second, and the added one makes up for that: with 90.4
        // seconds left, it advances 91.
        Advance(static_cast<std::int64_t>(ServerDateTime::LeftUntil(moment).TotalSeconds()) + 1, levers);
        world->Run(1);
    }
    // Plans a tournament for fighters like the player's first one.
    void PlanCup() {
        // Stops at the completed form. The caller clicks createButton itself, and can thus read
        // the credits before they are spent.
        ScreensManager::Instance().Open(Screens::PrivateTournament_PrivateTournamentOverviewScreen);
        // The button is visible before it can be used, so both have to be awaited; an early click
        // would go nowhere.
        ASSERT_TRUE(StepUntil([&] {
            return IsShown("createTournamentButton") && The<ui::Button>("createTournamentButton").Interactable();
        }));
        world->Run(0.5);
        Photograph("cup-overview");
        Click("createTournamentButton");
        ASSERT_TRUE(StepUntil([&] { return IsShown("tournamentNameInput"); }));
        // TheGuest looks for this name in the inbox, so the two have to stay the same.
        The<ui::TextInput>("tournamentNameInput").SetValue("Friday cup");
        The<PrivateTournamentSliderElement>("sizeSlider").Choose(8);
        world->Run(0.5);
        Photograph("cup-create");
    }
    // Works for official and private tournaments alike, since both let the player choose from the
    // same kind of list. The short pause lets the list settle before the click.
    void ChooseFirstFighter() {
        ASSERT_TRUE(StepUntil([&] { return IsShown("RosterFighterInformation"); }));
        world->Run(0.3);
        Click("RosterFighterInformation");
    }
};

// Also a question about the fighter closes, because its answer could cost credits in vain. Here, the player looks at the
// result of a training, which the question whether to join follows.
TEST_F(TournamentTest, TheChoiceOfAFighterEndsWithTheSignUp) {
    ASSERT_NO_FATAL_FAILURE(EnterAsVeteran());
    // Nine hours into the next week, while the sign-up is open.
    PassTo(OfficialTournaments::GetTimeOfNextWeek() + TimeSpan::FromHours(9));
    ScreensManager::Instance().Open(Screens::Fight_Tournament_TournamentFighterSlotsScreen);
    ASSERT_TRUE(StepUntil([&] { return IsShown("selectFighterSection"); }));
    Click("selectFighterSection");
    ASSERT_TRUE(StepUntil([&] { return IsShown("RosterFighterInformation"); }));
    auto& fighters = The<ui::ListView>("fighters");
    // Pressing a fighter with training points to collect opens their result first. The login needs
    // such a fighter, otherwise the wait for SkillChangeScreen below fails.
    for (int i = 0; i < fighters.Count(); ++i)
        if (fighters.EntryAt<FighterSelectElementData>(i).Fighter->HasTrainingPointsToCollect())
            fighters.RowAt(i)->Press();
    ASSERT_TRUE(StepUntil([&] { return IsShown("SkillChangeScreen"); }));
    // The next stage ends the sign-up while the result is still open. The player has to be back at
    // the slots, with neither the result nor the question left over.
    PassTo(OfficialTournaments::GetTimeOfNextStage());
    EXPECT_TRUE(IsAt(Screens::Fight_Tournament_TournamentFighterSlotsScreen));
    EXPECT_FALSE(PopupSystem::Instance().IsShowingPopup());
}

// The player registers a fighter on Monday, sees the first opponent, watches on Tuesday, and claims the prize on
// Sunday.
TEST_F(TournamentTest, AWeekFromTheFirstOpponentToThePrize) {
    ASSERT_NO_FATAL_FAILURE(EnterAsVeteran());
    PassTo(OfficialTournaments::GetTimeOfNextWeek() + TimeSpan::FromHours(9));
    // A condition that is evaluated anew at each call. It is true before the screen is opened and
    // false afterwards, because opening it counts as having seen the news.
    const auto isNew = RedDotRule::Find(NotificationTypes::OfficialTournamentEventHasNewStuff);
    EXPECT_TRUE(StepUntil(isNew));
    ScreensManager::Instance().Open(Screens::Fight_Tournament_TournamentFighterSlotsScreen);
    ASSERT_TRUE(StepUntil([&] { return IsShown("selectFighterSection"); }));
    EXPECT_FALSE(isNew());
    Photograph("tournament-free");
    Click("selectFighterSection");
    ASSERT_NO_FATAL_FAILURE(ChooseFirstFighter());
    ASSERT_TRUE(StepUntil([&] { return IsShown("maxLengthDaysLabel"); }));
    world->Run(0.5);
    Photograph("tournament-price");
    EXPECT_EQ(The<ui::Label>("priceLabel").Text(), "1");
    // The player may leave before the answer arrives; it still leads back.
    Pull(R"({"path": "GameRequest/JoinTournament", "times": 1, "delay": 3000})");
    Click("join");
    // While the answer is delayed, a blocking popup with a way out appears. Taking it leads back
    // to the choice of fighters, with the request still under way.
    ASSERT_TRUE(StepUntil([&] { return IsShown("buttonAction"); }));
    world->Run(0.6); // it fades in
    Click(*Driver::Find("buttonAction"));
    EXPECT_FALSE(PopupSystem::Instance().IsBlockingPopupActive());
    EXPECT_TRUE(IsAt(Screens::Fight_Quick_FighterSelect));
    // A function rather than a reference to the slot, because the player leaves the screen and is
    // led back to it. Each call looks up the slot that exists at that time.
    const auto& slot = [&]() -> TournamentFighterSlot& { return The<TournamentFighterSlot>("firstSlot"); };
    ASSERT_TRUE(StepUntil([&] {
        return IsAt(Screens::Fight_Tournament_TournamentFighterSlotsScreen) &&
               slot().Status() == FighterSlotStatus::Active;
    }));
    Photograph("tournament-entered");
    // Filled by the callback below with the fighter of the entry that has a team; entries without
    // one are skipped. The later calls of Wins need this id.
    std::int64_t fighter = 0;
    OfficialTournaments::Instance().GetTournamentTeams(
        {this, [&](const std::vector<OfficialTournaments::Entry>& all, bool) {
             for (const auto& [one, team] : all)
                 if (team) fighter = one->ID();
         }});
    Click("tree");
    ASSERT_TRUE(
        StepUntil([&] { return IsAt(Screens::Fight_Tournament_TournamentBracketsScreen) && IsShown("faces"); }));
    world->Run(1.5);
    Photograph("tournament-tree");
    Click("details");
    ASSERT_TRUE(StepUntil([&] { return IsShown("prepareButton"); }));
    world->Run(1.5);
    Photograph("tournament-pairing");

    // Shortly before the fight, the player looks at the opponent until the countdown starts.
    const DateTime fight = OfficialTournaments::GetTimeOfNextFight();
    PassTo(fight - TimeSpan::FromMinutes(2));
    ASSERT_TRUE(StepUntil([&] { return IsShown("watchButton"); }));
    Click("watchButton");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fighter_Information); }));
    EXPECT_FALSE(IsShown("readyButton")) << "the fight is still to come";
    // PassTo adds a second, so about five seconds remain for the countdown. The result is sent
    // along here, as this is the last jump before the fight.
    PassTo(fight - TimeSpan::FromSeconds(6), Wins(fighter));
    ASSERT_TRUE(StepUntil([&] { return IsShown("countdownObject"); }));
    world->Run(1.4);
    Photograph("tournament-countdown");
    ASSERT_TRUE(StepUntil([&] { return FightManager::Instance().IsInArena(); }));
    EXPECT_EQ(FightManager::Instance().LatestFightWrapper()->LeftFighter->ID(), fighter);
    // Remembered because the latest fight is replaced when another one is shown. The replay has to
    // carry the same id.
    const std::int64_t held = FightManager::Instance().LatestFightWrapper()->FightData->Id;
    ScreensManager::Instance().OpenMainScreen();
    // Back in the hub, the player opens the fight like anyone else who was sent the link.
    ASSERT_NO_FATAL_FAILURE(ReachHub());

    // Other players can watch the fight through its link.
    Application::Get().OnLink(DeepLinkShare::Url(DeepLinkType::fighthistory, "fightId", held));
    ASSERT_TRUE(StepUntil([&] { return IsShown("replayButton"); }));
    Photograph("tournament-fight-by-link");
    Click("replayButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("exitFight"); }));
    EXPECT_TRUE(FightManager::Instance().ShowingAReplay());
    EXPECT_EQ(FightManager::Instance().LatestFightWrapper()->FightData->Id, held);
    Click("exitFight");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_Arena_Result); }));
    // The result takes two clicks, one on the word and one on the button, before the fight can be
    // shared.
    Click("word");
    Click("readyButton");
    EXPECT_TRUE(StepUntil([&] { return IsShown("ShareFightButton"); })) << "they can share it too";
    ScreensManager::Instance().OpenMainScreen();
    ASSERT_NO_FATAL_FAILURE(ReachHub());

    // A player who cancels the loading of a replay stays on the screen.
    PassTo(fight + TimeSpan::FromMinutes(30)); // the fight lasts until then
    // The fight is over now, so the slot offers a replay instead of the live fight.
    ScreensManager::Instance().Open(Screens::Fight_Tournament_TournamentFighterSlotsScreen);
    ASSERT_TRUE(StepUntil([&] { return IsShown("replayButton"); }));
    // Has no "times", unlike the delay for joining, so it also slows down the second attempt
    // below, which needs the loading to last for a while.
    Pull(R"({"path": "ListTournamentBrackets", "delay": 1500})");
    Click("replayButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("cancelButton"); }));
    Click("cancelButton");
    // The condition can't become true, so this simply lets three seconds pass, and its result
    // doesn't matter. That is longer than the delay, so a replay that ignored the cancelling would
    // have opened by now.
    StepUntil([] { return false; }, 3);
    EXPECT_TRUE(IsAt(Screens::Fight_Tournament_TournamentFighterSlotsScreen));
    // A reload of the game in the meantime changes nothing: the replay is shown once it is there.
    ASSERT_TRUE(StepUntil([&] { return IsShown("replayButton"); }));
    Click("replayButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("cancelButton"); }));
    // Raises the event that follows a reload, without loading anything. Its listeners must not
    // throw away the replay that is still awaited.
    LoadingManager::Instance().LoadingGameDataCompleted.RaiseEach();
    ASSERT_TRUE(StepUntil([&] { return IsShown("exitFight"); }));
    Pull("{}");
    Click("exitFight");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_Arena_Result); }));
    Click("word");
    Click("readyButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("ShareFightButton"); }));
    ScreensManager::Instance().OpenMainScreen();
    ASSERT_NO_FATAL_FAILURE(ReachHub());
    // And a player who reads why there is no replay returns to the same page.
    ScreensManager::Instance().Open(Screens::Fight_Tournament_TournamentFighterSlotsScreen);
    ASSERT_TRUE(StepUntil([&] { return IsShown("replayButton"); }));
    // Now the request for the brackets fails with a code, so the player gets a message instead of
    // a replay.
    Pull(R"({"path": "ListTournamentBrackets", "code": 1})");
    Click("replayButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("okayButton"); }));
    // The reload is reported while the message is still open. The three seconds afterwards would
    // reveal a change of screen that takes the player away from it.
    LoadingManager::Instance().LoadingGameDataCompleted.RaiseEach();
    StepUntil([] { return false; }, 3);
    Pull("{}");
    Click("okayButton");
    EXPECT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_Tournament_TournamentFighterSlotsScreen); }));
    ScreensManager::Instance().OpenMainScreen();
    ASSERT_NO_FATAL_FAILURE(ReachHub());

    // Five stages lead from Tuesday to Sunday. The time of the next stage is asked for in each
    // pass, since it moves on with every jump, and the fighter wins along the way.
    for (int day = 0; day < 5; ++day)
        PassTo(OfficialTournaments::GetTimeOfNextStage(), Wins(fighter));
    ScreensManager::Instance().Open(Screens::Fight_Tournament_TournamentFighterSlotsScreen);
    ASSERT_TRUE(StepUntil([&] { return IsShown("claimButton"); }));
    Photograph("tournament-won");
    // Read after all the winning, just before the claim, so that the increase comes from the
    // prize.
    const std::int32_t before = Owned(CurrencyType::Credits);
    Click("claimButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("stageName"); }));
    // Prize and belt appear one after the other; the pauses are chosen to photograph each of them,
    // the belt 3.1 seconds after the stage name.
    world->Run(1.6);
    Photograph("tournament-prize");
    world->Run(1.5);
    Photograph("tournament-belt");
    EXPECT_GT(Owned(CurrencyType::Credits), before);
}

// The player offers a prize, waits for others, starts, and wins the prize back.
TEST_F(TournamentTest, AHostWinsTheirTournament) {
    ASSERT_NO_FATAL_FAILURE(EnterAsVeteran());
    ASSERT_NO_FATAL_FAILURE(PlanCup());
    // Read before the tournament is paid for. The host pays 100 credits at its creation and, as
    // the winner, has exactly this amount again at the end.
    const std::int32_t before = Owned(CurrencyType::Credits);
    Click("createButton");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::privateTournament_privateTournamentLobbyScreen); }));
    ASSERT_TRUE(StepUntil([&] { return Owned(CurrencyType::Credits) == before - 100; }));
    ASSERT_TRUE(StepUntil([&] { return IsShown("emptyParent"); })); // free places
    world->Run(0.5);

    // "No friends" must not appear before the list is loaded.
    Pull(R"({"path": "GameRequest/Friends", "times": 1, "delay": 3000})");
    Click("invite");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::PrivateTournament_PrivateTournamentInviteScreen); }));
    // The friends are still on their way here, which makes this the moment to check that the page
    // doesn't speak too early.
    Photograph("cup-invite-awaited");
    EXPECT_FALSE(IsShown("noFriends"));
    const auto& tabs = The<TabsPanel>("tabsPanel");
    // Tabs are addressed by id. This one may say at once that it is empty, as a tenth of a second
    // is far too short for the delayed list.
    tabs.GetTabByID(2)->OnClicked();
    world->Run(0.1);
    EXPECT_TRUE(IsShown("noFriends")) << "this tab doesn't need the friends list";
    // Back on the first tab, the elements appear as soon as the delayed friends arrive, without
    // another visit to the page.
    tabs.GetTabByID(0)->OnClicked();
    ASSERT_TRUE(StepUntil([&] { return IsShown("PrivateTournamentInviteElement"); }));
    Photograph("cup-invite");
    Press(Key::Escape);
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::privateTournament_privateTournamentLobbyScreen); }));

    // The shared link also leads to the tournament.
    auto& tournaments = PrivateTournamentsController::Instance().UserPrivateTournaments;
    ScreensManager::Instance().OpenMainScreen();
    ASSERT_NO_FATAL_FAILURE(ReachHub());
    Application::Get().OnLink(
        DeepLinkShare::Url(DeepLinkType::privatetournament, "tournamentId", tournaments.GetMyOwnTournament()->Id()));
    // The link alone must lead from the hub to the lobby, with no page of the tournament opened
    // before.
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::privateTournament_privateTournamentLobbyScreen); }));
    world->Run(0.5);
    Click("join");
    ASSERT_NO_FATAL_FAILURE(ChooseFirstFighter());
    ASSERT_TRUE(StepUntil([&] { return tournaments.GetMyOwnTournament()->IsMeJoined(); }));
    EXPECT_TRUE(StepUntil([&] { return Reads(Screens_PrivateTournamentLobbyScreen::Leave); }));
    // The id is optional and is read without a check, so the wait for IsMeJoined above has to come
    // first.
    const std::int64_t own = *tournaments.GetMyOwnTournament()->GetMyFighterID();
    // Others join as time passes. At most 12 jumps of 1200 seconds are made, four hours in all,
    // and fewer if five have joined earlier.
    for (int i = 0; i < 12 && tournaments.GetMyOwnTournament()->JoinedCount() < 5; ++i) {
        Advance(1200);
        world->Run(0.5);
    }
    // The loop also ends when its jumps are used up, so the number has to be checked before the
    // start.
    ASSERT_GE(tournaments.GetMyOwnTournament()->JoinedCount(), 5);
    world->Run(2);
    Photograph("cup-lobby");
    Click("start");
    ASSERT_TRUE(StepUntil([&] { return PopupSystem::Instance().IsShowingPopup(); }));
    world->Run(0.5);
    Click("confirmButton");
    ASSERT_TRUE(StepUntil(
        [&] { return IsAt(Screens::PrivateTournament_PrivateTournamentBracketsScreen) && IsShown("faces"); }));
    // The faces can be there before the names, so the tree is complete for the photograph once a
    // name has its text.
    ASSERT_TRUE(StepUntil([&] { return !The<ui::Label>("name").Text().empty(); }));
    world->Run(1.5);
    Photograph("cup-tree");
    // Every jump lets the host's fighter win. Eight jumps of 300 seconds, 40 minutes, are the
    // limit; the loop stops earlier when the tournament is finished.
    for (int i = 0; i < 8 && tournaments.GetMyOwnTournament()->Data().Status != TournamentState::Finished; ++i) {
        Advance(300, Wins(own));
        world->Run(1);
    }
    EXPECT_EQ(tournaments.GetMyOwnTournament()->Data().Status, TournamentState::Finished) << "without a reload";
    Photograph("cup-over");
    // The finished tournament has to remain in the list, where the host can find it again.
    ScreensManager::Instance().Open(Screens::PrivateTournament_PrivateTournamentOverviewScreen);
    ASSERT_TRUE(StepUntil([&] { return IsShown("PrivateTournamentOverviewElement"); }));
    world->Run(1);
    Photograph("cup-list");
    // Equal rather than greater: 100 credits were paid, and the prize returns the same 100.
    EXPECT_EQ(Owned(CurrencyType::Credits), before);
}

// The host has no fighter in the tournament, but can follow its progress.
TEST_F(TournamentTest, AHostWithoutAFighterCanWatch) {
    ASSERT_NO_FATAL_FAILURE(EnterAsVeteran());
    ASSERT_NO_FATAL_FAILURE(PlanCup());
    Click("createButton");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::privateTournament_privateTournamentLobbyScreen); }));
    auto& controller = PrivateTournamentsController::Instance();
    // Held for the whole test. The conditions below ask this one object again and again, so they
    // rely on the controller updating it in place.
    const auto own = controller.UserPrivateTournaments.GetMyOwnTournament();
    // Waits for six fighters, since the host brings none, but for no more than four hours of play.
    for (int i = 0; i < 12 && own->JoinedCount() < 6; ++i) {
        Advance(1200);
        world->Run(0.7);
    }
    // The tournament begins while the player looks at one of its fighters.
    Click("PrivateTournamentFighterInfoElement");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fighter_Profile); }));
    // Started through the controller, because the open profile has no button for it. The
    // tournament is fetched again after the answer, so that the held object learns that it has
    // begun.
    controller.StartPrivateTournament(
        {this, [&](bool) { controller.GetPrivateTournament(own->Id(), {this, [](const auto&) {}}); }});
    ASSERT_TRUE(StepUntil([&] { return own->HasBegun(); }));
    world->Run(0.5);
    // The profile was opened from the lobby, but a tournament that has begun has none to return
    // to. Going back has to show the brackets instead.
    Press(Key::Escape);
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::PrivateTournament_PrivateTournamentBracketsScreen); }));
    EXPECT_TRUE(StepUntil([&] { return !The<ui::Label>("name").Text().empty(); }));
    world->Run(1);
    // Advances without Wins, as no fighter belongs to the host. The stage has to move on in the
    // cached data although the test doesn't ask for it.
    Advance(900);
    EXPECT_TRUE(
        StepUntil([&] { return controller.GetCachedTournamentData(own->TournamentBracketsID())->CurrentStage > 1; }));
    world->Run(1);
    Photograph("cup-looked-at");
}

// Enters as "captain", a login with a team. The invited ids have to follow the order of the team's
// members, without the captain.
TEST_F(TournamentTest, AHostInvitesTheWholeTeamInItsOrder) {
    ASSERT_NO_FATAL_FAILURE(EnterAs("captain"));
    ASSERT_NO_FATAL_FAILURE(PlanCup());
    Click("createButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("emptyParent"); }));
    world->Run(0.5);
    Click("invite");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::PrivateTournament_PrivateTournamentInviteScreen); }));
    const auto& tabs = The<TabsPanel>("tabsPanel");
    // Tab 1 holds the team, and its button invites all members with one click.
    tabs.GetTabByID(1)->OnClicked();
    ASSERT_TRUE(StepUntil([&] { return IsShown("PrivateTournamentInviteElement"); }));
    world->Run(0.5);
    Click("inviteAllButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("okayButton"); }));
    world->Run(0.5);
    Photograph("cup-team-invited");
    Click("okayButton");
    // The expected ids, in the order of the members. The player is left out, since nobody invites
    // themselves.
    std::vector<std::int64_t> team;
    for (const auto& member : UserController::UserTeam().UserTeamData()->GetMembers())
        if (member->UserId() != UserController::CurrentOrLastUserID()) team.push_back(member->UserId());
    // A reference, so that the wait below sees the ids arrive. It must not be used after the
    // controller has dropped the tournament.
    const auto& invited = PrivateTournamentsController::Instance().UserPrivateTournaments.GetMyOwnTournament()->Data();
    ASSERT_TRUE(StepUntil([&] { return !invited.InvitedUserIds.empty(); }));
    // Members who may not take part yet can't be invited.
    std::erase_if(team, [&](std::int64_t member) { return std::ranges::count(invited.InvitedUserIds, member) == 0; });
    // An order can only be checked with at least two members. If the team is 5, 7, 9 and 7 may not
    // take part, the invited ids have to be 5, 9 and not 9, 5.
    EXPECT_GT(team.size(), 1U);
    EXPECT_TRUE(std::ranges::equal(invited.InvitedUserIds, team));

    tabs.GetTabByID(2)->OnClicked();
    world->Run(0.3);
    Photograph("cup-open-invitations");
    // Fails if even one of the three is visible: this tab just lists invitations, so searching or
    // inviting has no place there.
    EXPECT_FALSE(IsShown("search") || IsShown("alreadyInvited") || IsShown("invite"));
}

TEST_F(TournamentTest, AFighterWhoseOpponentIsNotKnownYetHasAllPages) {
    ASSERT_NO_FATAL_FAILURE(EnterAsVeteran());
    // Built by hand with a first fighter alone. The second side keeps its defaults, which stands
    // for an opponent who is still to be determined.
    const auto bracket = std::make_shared<TournamentBracketDTO>();
    bracket->FightCategory = FightCategory::OfficialTournament;
    // The login has to own a fighter, as front() on an empty list is undefined.
    bracket->FirstFighterId = Gym::Current()->OwnedFighters().front()->ID();
    bracket->FirstManagerId = UserController::CurrentOrLastUserID();
    ScreensManager::Instance().Open(Screens::Fight_Tournament_ExtendedBracketInfo, BracketPointer(bracket));
    ASSERT_TRUE(StepUntil([&] { return IsShown("okayButton"); })) << "the server doesn't know this bracket";
    world->Run(0.5);
    // The message has to be closed first, because the button for the preparation lies on the page
    // below it.
    Click("okayButton");
    world->Run(0.5);
    Click("prepareButton");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fighter_Tactics_Tactics); }));
    // The cast to a reference throws if another kind of screen is open, which is why the tactics
    // are awaited first.
    const auto& visit = dynamic_cast<ScreenOf<FighterVisit>&>(*ScreensManager::Instance().CurrentScreen()).Subject();
    EXPECT_EQ(visit.Pages().size(), 4U);
    // The fighter belongs to the player, so nothing about them may be hidden, whatever is unknown
    // about the opponent.
    EXPECT_FALSE(visit.TalentsAreSecret());
}

TEST_F(TournamentTest, AHostReadsThatTheirTournamentIsFull) {
    ASSERT_NO_FATAL_FAILURE(EnterAsVeteran());
    ASSERT_NO_FATAL_FAILURE(PlanCup());
    Click("createButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("emptyParent"); }));
    world->Run(0.5);
    Click("join");
    ASSERT_NO_FATAL_FAILURE(ChooseFirstFighter());
    // The label changes to leaving once the server has accepted the fighter, so the host holds a
    // place before the time moves on.
    ASSERT_TRUE(StepUntil([&] { return Reads(Screens_PrivateTournamentLobbyScreen::Leave); }));
    // Four hours, as much as the loops in the other tests allow, but in one jump. The free places
    // have to be gone afterwards.
    Advance(4 * 3600);
    ASSERT_TRUE(StepUntil([&] { return !IsShown("emptyParent"); }));
    world->Run(0.5);
    Click("invite");
    ASSERT_TRUE(StepUntil([&] { return IsShown("PrivateTournamentInviteElement"); }));
    world->Run(0.5);
    // The friend can still be clicked in a full tournament; the answer is a message instead of an
    // invitation.
    Click("PrivateTournamentInviteElement");
    EXPECT_TRUE(StepUntil([&] { return Reads(Screens_Popup::PrivateTournamentIsFull); }));
}

// The host isn't notified about their own cancellation.
TEST_F(TournamentTest, AHostCancelsATournament) {
    ASSERT_NO_FATAL_FAILURE(EnterAsVeteran());
    ASSERT_NO_FATAL_FAILURE(PlanCup());
    Click("createButton");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::privateTournament_privateTournamentLobbyScreen); }));
    world->Run(0.5);
    const auto& tournaments = PrivateTournamentsController::Instance().UserPrivateTournaments;
    // Built while the lobby is open. The link then brings the host from the gym straight into the
    // lobby, so that no overview lies beneath it when the tournament is deleted.
    const std::string link =
        DeepLinkShare::Url(DeepLinkType::privatetournament, "tournamentId", tournaments.GetMyOwnTournament()->Id());
    Click("crossButton");
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    ASSERT_NO_FATAL_FAILURE(FollowLink(link, Screens::privateTournament_privateTournamentLobbyScreen));
    Click("delete");
    ASSERT_TRUE(StepUntil([&] { return PopupSystem::Instance().IsShowingPopup(); }));
    world->Run(0.5);
    Click("confirmButton");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::PrivateTournament_PrivateTournamentOverviewScreen); }));
    // A notification would need a moment to arrive, so checking for a popup at once would prove
    // nothing.
    world->Run(1);
    EXPECT_FALSE(PopupSystem::Instance().IsShowingPopup());
    EXPECT_EQ(tournaments.GetMyOwnTournament(), nullptr);
    // One step back from the overview has to reach the gym. If the lobby had merely been covered,
    // it would appear here.
    Press(Key::Escape);
    EXPECT_TRUE(StepUntil([&] { return IsInGym(); })) << "the lobby is closed";
}

TEST_F(TournamentTest, ATournamentIsCancelledWhileAnotherPageIsOpen) {
    ASSERT_NO_FATAL_FAILURE(EnterAsVeteran());
    ASSERT_NO_FATAL_FAILURE(PlanCup());
    Click("createButton");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::privateTournament_privateTournamentLobbyScreen); }));
    world->Run(1); // until it is loaded again
    // Kept so that its id is at hand after the player has moved on to the inbox.
    const auto own = PrivateTournamentsController::Instance().UserPrivateTournaments.GetMyOwnTournament();
    ASSERT_NO_FATAL_FAILURE(FollowLink("hollowgrip://inbox", Screens::Social_Inbox));
    // Pushes an event to the host with the tournament's id as parameter "1", while the lobby lies
    // behind the inbox.
    Pull(R"({"push": {"to": "veteran", "code": 131, "parameters": {"1": )" + std::to_string(own->Id()) + "}}}");
    world->Run(1);
    // Returning would lead to the lobby of a tournament that is gone. The player gets a message
    // first, and the overview once it is confirmed.
    Press(Key::Escape);
    ASSERT_TRUE(StepUntil([&] { return Reads(Screens_Popup::GetPrivateTournamentFailed); }));
    world->Run(0.5);
    Press(Key::Enter);
    EXPECT_TRUE(StepUntil([&] { return IsAt(Screens::PrivateTournament_PrivateTournamentOverviewScreen); }));
}

TEST_F(TournamentTest, ATournamentThatCannotBeLoadedIsNotCalledGone) {
    ASSERT_NO_FATAL_FAILURE(EnterAsVeteran());
    ASSERT_NO_FATAL_FAILURE(PlanCup());
    Click("createButton");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::privateTournament_privateTournamentLobbyScreen); }));
    world->Run(1);
    auto& controller = PrivateTournamentsController::Instance();
    // Lets one request fail with a server error, which says nothing about whether the tournament
    // exists.
    Pull(R"({"path": "GameRequest/GetPrivateTournament", "times": 1, "status": 500})");
    // Passes no callback, so the message has to come from the game itself. It has to be the
    // general one and not GetPrivateTournamentFailed, which the other tests expect for a
    // tournament that is gone.
    controller.GetPrivateTournament(controller.UserPrivateTournaments.GetMyOwnTournament()->Id(), {});
    EXPECT_TRUE(StepUntil([&] { return Reads(ErrorMessages::ClientResponseException); }));
}

// The notification was missed, so the host is told on return and can't invite anybody.
TEST_F(TournamentTest, ATournamentExpiresDuringALostConnection) {
    ASSERT_NO_FATAL_FAILURE(EnterAsVeteran());
    ASSERT_NO_FATAL_FAILURE(PlanCup());
    Click("createButton");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::privateTournament_privateTournamentLobbyScreen); }));
    world->Run(0.5);
    Click("invite");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::PrivateTournament_PrivateTournamentInviteScreen); }));
    // Disconnects before the time passes, in this order, so that the news of the expiry can't
    // reach the game.
    Service::Get<INetworkService>().Disconnect();
    Pull(R"({"pass": 180000})");
    // Loading the game again is the first chance to notice the loss. The invite page is still open
    // then, and the message has to come without a click.
    LoadingManager::Instance().ReloadGame();
    ASSERT_TRUE(StepUntil([&] { return Reads(Screens_Popup::GetPrivateTournamentFailed); }));
    world->Run(0.5);
    Photograph("cup-gone");
    Press(Key::Enter);
    EXPECT_TRUE(StepUntil([&] { return IsAt(Screens::PrivateTournament_PrivateTournamentOverviewScreen); }));
}

// Despite the error the tournament is gone, so the player leaves its lobby.
TEST_F(TournamentTest, ATournamentIsCancelledWithoutAnAnswer) {
    ASSERT_NO_FATAL_FAILURE(EnterAsVeteran());
    ASSERT_NO_FATAL_FAILURE(PlanCup());
    Click("createButton");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::privateTournament_privateTournamentLobbyScreen); }));
    world->Run(0.5);
    // The controller may forget the tournament after the deletion, but its id is needed for the
    // event below. The held pointer keeps it available.
    const auto own = PrivateTournamentsController::Instance().UserPrivateTournaments.GetMyOwnTournament();
    ASSERT_TRUE(own);
    // Delays the answer and turns it into an error, so that the event pushed below arrives before
    // it.
    Pull(R"({"path": "GameRequest/DeletePrivateTournament", "times": 1, "delay": 3000, "code": 32625})");
    Click("delete");
    ASSERT_TRUE(StepUntil([&] { return PopupSystem::Instance().IsShowingPopup(); }));
    world->Run(0.5);
    Click("confirmButton");
    world->Run(0.5);
    // Half a second after the confirmation the request is still unanswered, so this event alone
    // tells the game that the tournament is gone.
    Pull(R"({"push": {"to": "veteran", "code": 131, "parameters": {"1": )" + std::to_string(own->Id()) + "}}}");
    EXPECT_TRUE(StepUntil([&] { return IsAt(Screens::PrivateTournament_PrivateTournamentOverviewScreen); }));
    world->Run(0.5);
    EXPECT_FALSE(PopupSystem::Instance().IsShowingPopup()) << "the cancellation was successful";
}

// The server-made managers invite somebody every day.
TEST_F(TournamentTest, ARefusedTournamentLeavesTheList) {
    ASSERT_NO_FATAL_FAILURE(EnterAsVeteran());
    const auto& tournaments = PrivateTournamentsController::Instance().UserPrivateTournaments;
    Pull(R"({"pass": 4000})");
    // The invitation comes from the managers on the server, so it just takes time until the first
    // tournament is in the list.
    ASSERT_TRUE(StepUntil([&] { return !tournaments.GetAllTournaments().empty(); }));
    ScreensManager::Instance().Open(Screens::Social_Inbox);
    ASSERT_TRUE(StepUntil([&] { return IsShown("deny"); }));
    world->Run(0.5);
    // Prepared before the refusal, because the list is empty afterwards and has no front() to take
    // the id from.
    const InboxMessageDTO ended{.MessageTypeId = static_cast<std::int32_t>(InboxMessageType::PrivateTournamentInvite),
                                .AssociatedId = tournaments.GetAllTournaments().front()->Id()};
    Click("deny");
    ASSERT_TRUE(StepUntil([&] { return tournaments.GetAllTournaments().empty(); }));
    EXPECT_TRUE(StepUntil([&] { return !Reads("You are invited"); })) << "the letter is gone too";
    // Asks for the list again, and the late event about the same invitation follows at once.
    // Neither may bring the refused tournament back.
    PrivateTournamentsController::Instance().GetPrivateTournaments({});
    // The event may arrive after the response.
    CustomNetwork::OnEvent(CustomEventCode::NewInboxMessage, ServerOperationMapper::ToDictionary(ended));
    // Both the response and the event need time to act, otherwise the list would be empty simply
    // because nothing had happened yet.
    world->Run(1);
    EXPECT_TRUE(tournaments.GetAllTournaments().empty());
}

// Follows an invitation from the inbox to the lobby and joins.
OTHER_GAME(TournamentTest, TheGuest) {
    // Handles one order per call: "enter", "leave", "leave again " with an id, or an id alone. The
    // text returned is the reply, and an empty one stands for failure. Fatal assertions need a
    // function that returns nothing, so the checks here are EXPECT and the game goes on after a
    // failed one.
    OtherGame::Obey(*this, [&](const std::string& order) -> std::string {
        if (order == "enter") {
            EnterAs("veteran-guest");
            return std::to_string(UserController::User()->Id);
        }
        // Returns the id of the guest's fighter once the tournament knows it, or nothing if the
        // wait runs out.
        const auto join = [&](std::int64_t tournament) {
            Click("join");
            ChooseFirstFighter();
            const auto& tournaments = PrivateTournamentsController::Instance().UserPrivateTournaments;
            std::optional<std::int64_t> own;
            StepUntil([&] {
                // The tournament may be missing from the list for a while, so the pointer is
                // checked in each step.
                const auto known = tournaments.GetPrivateTournamentByID(tournament);
                if (known) own = known->GetMyFighterID();
                return own.has_value();
            });
            return own;
        };
        // The prefix has 12 characters including the last space, so for "leave again 57" the id is
        // read from "57".
        if (order.starts_with("leave again ")) {
            Press(Key::Escape); // closes the error message
            world->Run(0.5);
            join(std::stoll(order.substr(12)));
            world->Run(0.5);
            // The same button joins and leaves, depending on whether the guest takes part. This
            // second click therefore asks to leave, which has to be confirmed.
            Click("join");
            world->Run(0.5);
            Click("confirmButton");
            return StepUntil([&] { return IsInGym(); }) ? "home" : "";
        }
        if (order == "leave") {
            Click("join");
            world->Run(0.5);
            Click("confirmButton");
            // The test has emptied the response to this request, so an error about reading it is
            // expected. The message stays open until the next order closes it.
            EXPECT_TRUE(StepUntil([&] { return Reads(ErrorMessages::ClientParsingResponseError); }));
            // Despite the error, the label has to change back, which shows that the game found out
            // about the leaving in another way.
            return StepUntil([&] { return !Reads(Screens_PrivateTournamentLobbyScreen::Leave); }) ? "left" : "";
        }
        // What remains is an order with just an id: the guest accepts the invitation and replies
        // with the full name of the fighter who joined.
        ScreensManager::Instance().Open(Screens::Social_Inbox);
        EXPECT_TRUE(StepUntil([&] { return IsShown("accept") && Reads("Friday cup"); }));
        world->Run(0.5);
        Photograph("cup-invitation");
        Click("accept");
        EXPECT_TRUE(StepUntil([&] { return IsAt(Screens::privateTournament_privateTournamentLobbyScreen); }));
        world->Run(1);
        const auto own = join(std::stoll(order));
        // If joining failed, the optional id is empty and equals no fighter's id, so the loop
        // finds nobody and the reply is empty.
        for (const FighterPointer& fighter : Gym::Current()->OwnedFighters())
            if (fighter->ID() == own) return fighter->GetFullName();
        return "";
    });
}

TEST_F(TournamentTest, AFriendAcceptsAnInvitationToATournament) {
    // Starts the test TheGuest as a second game on this server, where both players meet.
    OtherGame guest(server, "TournamentTest.TheGuest");
    // The guest has to enter first, since the reply is the id that the host searches for below.
    const std::string friendId = guest.Tell("enter");
    ASSERT_FALSE(friendId.empty());
    ASSERT_NO_FATAL_FAILURE(EnterAsVeteran());
    ASSERT_NO_FATAL_FAILURE(PlanCup());
    Click("createButton");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::privateTournament_privateTournamentLobbyScreen); }));
    const auto& tournaments = PrivateTournamentsController::Instance().UserPrivateTournaments;
    // The lobby can be open before the tournament is in the list, and its id is read from there
    // later without a check.
    ASSERT_TRUE(StepUntil([&] { return tournaments.GetMyOwnTournament() != nullptr; }));
    Click("invite");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::PrivateTournament_PrivateTournamentInviteScreen); }));
    world->Run(0.5);
    Click("search");
    ASSERT_TRUE(StepUntil([&] { return IsShown("nameField"); }));
    The<ui::TextInput>("nameField").SetValue(friendId);
    Click("find");
    ASSERT_TRUE(StepUntil([&] { return IsShown("addButton"); }));
    Click("addButton"); // invites the friend instead of sending a friend request
    ASSERT_TRUE(StepUntil([&] { return IsShown("okayButton"); }));
    Click("okayButton");
    Press(Key::Escape);
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::privateTournament_privateTournamentLobbyScreen); }));
    // Waits for the guest to accept and join. The reply is the fighter's name, which the host's
    // lobby then has to show without a click.
    const std::string fighter = guest.Tell(std::to_string(tournaments.GetMyOwnTournament()->Id()));
    ASSERT_FALSE(fighter.empty());
    EXPECT_TRUE(StepUntil([&] { return Reads(fighter); })) << "the host's screen updates by itself";
    Photograph("cup-friend");

    // Empties the body of one response. The guest has left on the server, but the guest's game
    // can't read the answer.
    Pull(R"({"path": "GameRequest/LeavePrivateTournament", "times": 1, "body": ""})");
    EXPECT_EQ(guest.Tell("leave"), "left") << "only the response was lost, and the tournament still exists";
    Pull("{}");
    // This time the answer arrives intact. The guest came to the lobby through the inbox, so
    // leaving has to end in the gym.
    EXPECT_EQ(guest.Tell("leave again " + std::to_string(tournaments.GetMyOwnTournament()->Id())), "home")
        << "the list of tournaments was never open";
}
}
}
