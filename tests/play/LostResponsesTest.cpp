/*
 * Opens one page after another, loses the answers to its requests one at a time, and checks that
 * the player can use the hub again after each loss. LosingNetwork stands in for the network
 * service and keeps the failure callback of a single request. LoseRequest arms it, shows the page,
 * and delivers the failure either while the page is open or after the return to the hub. Enter and
 * PrepareSubjects must have run before this, because most pages open only with a suitable subject.
 * The set of operations already lost passes between the test and the network by pointer, and its
 * growth brings the loops to an end.
 */
#include "LedGame.h"

#include "base/ui/Pointers.h"
#include "client/arena/GrandChampionship.h"
#include "client/disciplines/views/DisciplinesUnlockScreen.h"
#include "client/events/GameEventController.h"
#include "client/fightclubs/FightClub.h"
#include "client/fightclubs/Screens.h"
#include "client/fighters/NavigationBundlesHelper.h"
#include "client/fighters/TalentsController.h"
#include "client/fights/FightManager.h"
#include "client/fights/FightScreens.h"
#include "client/fights/HistoryFight.h"
#include "client/gym/Gym.h"
#include "client/gym/GymHooks.h"
#include "client/gym/ShownItem.h"
#include "client/gym/views/GymType.h"
#include "client/gym/visit/Screens.h"
#include "client/hub/Screens.h"
#include "client/link/Ask.h"
#include "client/link/EngineVekClient.h"
#include "client/link/LinkHooks.h"
#include "client/player/UserDisciplines.h"
#include "client/player/UserTeam.h"
#include "client/privatetournaments/PrivateTournamentsController.h"
#include "client/quests/Screens.h"
#include "client/recruiting/IRecruitableFighterService.h"
#include "client/screens/Screens.h"
#include "client/screens/views/VekBundleScreens.h"
#include "client/seasons/RosterChoice.h"
#include "client/seasons/TeamVsTeamController.h"
#include "client/settings/AccountLink.h"
#include "client/settings/Screens.h"
#include "client/shop/IAPController.h"
#include "client/shop/views/ShopBankItems.h"
#include "client/social/highscores/Screens.h"
#include "client/social/teams/views/TeamMembersScreen.h"
#include "client/startup/Screens.h"
#include "client/tournaments/OfficialTournaments.h"
#include "client/tournaments/Screens.h"
#include "shared/data/Storage.h"
#include "shared/messages/Operations.h"

#include <set>

namespace tolvex {
namespace {

// Loses the response to one request. The game learns it only when the test says so, as if a minute had passed.
class LosingNetwork : public EngineVekClient {
public:
    using Operations = std::set<ExtendedOperationCode>;

    // Loses the next request that isn't in this list, and adds it.
    void LoseOneBesides(Operations& others) { known = &others; }
    // Empty while no request is held, which LoseRequest reports as the sign that a page has
    // nothing left to lose.
    std::string Lost() const { return lost ? Enumeration::Name(*lost) : ""; }
    // Only disarms. A request that is already held stays held until GiveUp.
    void StopLosing() { known = nullptr; }
    // Call this only while Lost() isn't empty, because onFail is called without a check. Both
    // members are cleared before the callback runs, so a callback that sends again meets a network
    // that holds nothing.
    void GiveUp() {
        lost.reset();
        std::exchange(onFail, {})(static_cast<std::int16_t>(CustomErrorCode::ClientOperationCancelled));
        HandleConnectionRestored(true); // the game loads its data again after each lost response
    }

private:
    // The held call isn't passed on to the base class, and of its callbacks only onFail is kept.
    // Until GiveUp the game therefore hears neither success nor failure.
    void Send(OperationCall call) override {
        // The insertion succeeds only for a code that isn't in the set yet. With {A} in the set
        // and a page that sends A, B and C, A passes, B is added and held, and C passes because
        // known is null by then. The next round lets B through and holds C.
        if (!known || !known->insert(call.code).second) return EngineVekClient::Send(std::move(call));
        known = nullptr;
        lost = call.code;
        onFail = std::move(call.onFail);
    }

    // Belongs to the caller and must live until a request is held or StopLosing is called. Null
    // means that requests pass.
    Operations* known = nullptr;
    std::optional<ExtendedOperationCode> lost;
    FailCallback onFail;
};

// The pages are tested in parts, side by side.
constexpr int Parts = 4;

// The parameter, from 0 to Parts - 1, chooses the pages that one instance tests.
struct LostResponsesTest : LedGame, testing::WithParamInterface<int> {
    std::vector<Subject> subjects; // one of each kind
    // Set by PrepareSubjects and kept out of the list, where the plain ID belongs to a fighter.
    // SubjectOf hands it to the brackets page by name.
    std::int64_t tournament = 0;

    // Works only after Enter has registered the losing network. With another service the cast
    // throws std::bad_cast.
    static LosingNetwork& Network() { return dynamic_cast<LosingNetwork&>(Service::Get<INetworkService>()); }

    void Enter() {
        OpenWorld();
        Preferences::Get().Open(Application::Get().dataFolder / "preferences.db");
        CredentialStorage::Write("DeviceId", "captain");
        StartAgreed();
        // Registered after StartAgreed and before the wait below runs the game up to the gym.
        Service::RegisterService<INetworkService>().ServiceClass<LosingNetwork>().Register();
        display->isDrawing = false;
        // The store must be ready too, because PrepareSubjects takes its first credit offer.
        ASSERT_TRUE(StepUntil([&] { return IsInGym() && IAPController::Get().IsStoreReady(); }, 120));
        world->Run(1);
        CloseMessages();
    }

    // Turns an answer by callback into a return value by running the game until it arrives.
    // Without an answer the test is marked as failed but goes on with a default T, so callers that
    // can't use one must check it, as is done for the matchup.
    template<class T, class Request>
    T Receive(Request request) {
        std::optional<T> received;
        request(Delegate<const T&>(this, [&](const T& value) { received = value; }));
        EXPECT_TRUE(StepUntil([&] { return received.has_value(); }));
        return received.value_or(T());
    }
    void PrepareSubjects() {
        const auto fighters = Gym::Current()->OwnedFighters();
        const FighterPointer& fighter = fighters.front();
        auto& official = TournamentController::OfficialTournaments::Instance();
        tournament =
            Receive<TournamentDTO>([&](const auto& done) { official.JoinTournament(fighter->ID(), done, {}); }).Id;
        BracketPointer bracket;
        // A null answer leaves the bracket empty, so the common wait below goes on.
        official.GetBrackets(tournament, {this, [&](const TournamentBracketsCache* all) {
                                              if (all) bracket = all->AllBrackets().front();
                                          }});
        auto& cups = PrivateTournamentsController::Instance();
        cups.CreatePrivateTournament({.Name = "Friday cup",
                                      .Level = PrivateTournamentsController::LevelOptions().front(),
                                      .Stages = 3,
                                      .Duration = PrivateTournamentsController::LengthOptions().front()},
                                     {});
        auto& recruiting = Service::Get<IRecruitableFighterService>();
        recruiting.GetRecuitableFighters({});
        const auto matchup = Receive<MatchupPointer>(
            [](const auto& done) { TeamVsTeamController::Instance().GetTeamVsTeamBracket(1, done); });
        ASSERT_TRUE(matchup);
        Record<FightHistoryDTO> past;
        tolvex::Ask(tolvex::Operations::FightHistoryOp, {.FighterId = fighter->ID(), .TakeCount = 1},
                    {this, [&](const FightHistoryResponse& response) { past = response.Fights.at(0); }});
        // The requests above run at the same time, and this one wait collects them. The cup has no
        // callback of its own: it counts as ready when it appears among the user's tournaments.
        ASSERT_TRUE(StepUntil([&] {
            return past && bracket && cups.UserPrivateTournaments.GetMyOwnTournament() &&
                   !recruiting.CachedFighters().empty();
        }));
        const auto recruit = std::make_shared<RecruitableFighter>(recruiting.CachedFighters().front());
        const auto [packId, pack] = *Storage::GetGrid<BankItemGSI>()->Values().begin();
        // The order matters, because SubjectOf takes the first entry that a page accepts. The
        // empty subject comes first, so a page that is content without one is opened that way.
        subjects = {{},
                    fighter,
                    FighterVisit{.fighter = fighter},
                    TalentsVisit{fighter},
                    SelectedDiscipline{fighter},
                    Pairing{.Fighter = fighter},
                    std::variant<FighterPointer, RecruitPointer>(fighter),
                    recruit,
                    fighter->ID(),
                    std::uint8_t{1},
                    false,
                    HistoryFight{.entry = past},
                    ItemCategory::GymEquipment,
                    ShownItem{},
                    Gym::Current()->HiredTrainers().begin()->second,
                    IAPController::Get().GetAllIAPs(IapType::Credit).front(),
                    CashPack{packId, pack},
                    DrawnCards{UserController::UserDisciplines().GetUserOwnedDisciplines(), {}},
                    GameEventController::Instance().Available().front(),
                    TeamList{UserController::UserTeam().UserTeamData()},
                    matchup,
                    RosterChoice{matchup},
                    bracket,
                    cups.UserPrivateTournaments.GetMyOwnTournament(),
                    GrandChampionWinners{},
                    ProgressChoice{}};
    }
    // A new club for its page, because an older one may open the fighter's fight at any moment.
    Subject JoinClub() {
        auto& clubs = TournamentController::FightClub::Instance();
        // Not the first fighter, who has already joined the official tournament.
        const FighterPointer fighter = Gym::Current()->OwnedFighters().at(1);
        std::optional<std::int64_t> club;
        clubs.JoinFightClub(fighter->ID(), false, {this, [&](std::optional<std::int64_t> id) { club = id; }});
        EXPECT_TRUE(StepUntil([&] { return club.has_value(); }));
        return clubs.GetClub(club);
    }
    // The subject that this page accepts.
    std::optional<Subject> SubjectOf(VekScreen_Type type) {
        if (type == Screens::Fight_Tournament_TournamentBracketsScreen) return tournament;
        if (type == Screens::Fight_FightClub_FightClubVoid) return JoinClub();
        // A trial copy of the page, made only to find out what it accepts and destroyed before the
        // real one opens.
        SceneObject* const made = VekBundleScreens::FindTemplate(type, "")->Make(&ScreensManager::Instance().uiRoot());
        const auto accepts = [&](const Subject& subject) {
            // A page refuses a subject by throwing InvalidOperationError. Other exceptions aren't
            // caught here, so they don't pass for a refusal.
            try {
                made->GetComponent<VekScreen>()->SetSubject(subject);
                return true;
            } catch (const InvalidOperationError&) {
                return false;
            }
        };
        const auto found = std::ranges::find_if(subjects, accepts);
        made->Destroy();
        return found == subjects.end() ? std::nullopt : std::optional(*found);
    }
    // Opens the page as the game does. Empty if the test has no subject for it.
    std::function<void()> WayTo(VekScreen_Type type) {
        constexpr std::int64_t rival = 20;
        if (type == Screens::Social_GymVisit) return [] { VisitGym(rival); };
        const auto subject = SubjectOf(type);
        if (!subject) return {};
        // Captures copies, because the function is called again for each lost request, long after
        // WayTo has returned.
        return [type, subject] { ScreensManager::Instance().Open(type, *subject); };
    }

    // With long frames, because nobody watches.
    template<class Condition>
    bool WaitUntil(Condition condition, double seconds = 30) {
        // The default of 30 seconds gives about 300 steps. The condition is checked once more at
        // the end, so success in the last step counts.
        for (; seconds > 0 && !condition(); seconds -= 0.1)
            world->Step(0.1);
        return condition();
    }
    void Wait(double seconds) {
        // The condition is never met, so the whole time passes: half a second takes about five
        // steps.
        WaitUntil([] { return false; }, seconds);
    }
    void CloseMessages() {
        // One message may follow another, so each gets a moment to go. The limit keeps a message
        // that won't close from hanging the test; ExpectHub then reports it.
        for (int i = 0; i < 10 && PopupSystem::Instance().IsShowingPopup(); ++i) {
            IsShown("okayButton") ? Click("okayButton") : Press(Key::Escape);
            Wait(0.3);
        }
    }
    void ExpectHub() {
        const auto isFree = [&] {
            const SceneObject* const menu = Driver::Find("drawerButton");
            // Being in the gym isn't enough: the menu button must also be the topmost object at
            // its own place, so an invisible cover counts as a blocked hub.
            return IsInGym() && GymType::Own() && menu && ui::Pointers::Get().ObjectAt(Driver::PlaceOf(*menu)) == menu;
        };
        if (WaitUntil(isFree)) return;
        const VekScreen* const screen = ScreensManager::Instance().CurrentScreen();
        const PopupPanel* const popup = PopupSystem::Instance().CurrentShowingPopup();
        ADD_FAILURE() << "the player can't use the hub, but sees "
                      << (screen ? Enumeration::Name(screen->ScreenType()) : "nothing")
                      << (popup ? " below " + popup->Object().Name() : "")
                      << (PopupSystem::Instance().IsBlockingPopupActive() ? " and waits" : "");
        // After reporting the blocked hub, opens the main screen directly, so that the next round
        // can start from there. Only if this fails too is the failure fatal, which ends the loops
        // of the test.
        ScreensManager::Instance().OpenMainScreen();
        ASSERT_TRUE(WaitUntil(isFree));
    }

    // When the player learns of the loss.
    enum class Place : std::uint8_t { OnPage, AtHub };
    // Loses the first request that isn't in the list. False if the page sends no other.
    bool LoseRequest(const std::function<void()>& show, LosingNetwork::Operations& others, Place place) {
        Network().LoseOneBesides(others);
        show();
        Wait(0.5);
        // Disarmed before the way home, so that a request of the hub isn't taken for one of the
        // page.
        Network().StopLosing();
        const std::string lost = Network().Lost();
        SCOPED_TRACE(lost + " is lost");
        if (place == Place::AtHub) GoHome();
        if (!lost.empty()) Network().GiveUp();
        Wait(0.5);
        // GoHome presses nothing while a blocking popup is active, so the wheel must have gone
        // first.
        EXPECT_TRUE(WaitUntil([] { return !PopupSystem::Instance().IsBlockingPopupActive(); }));
        CloseMessages();
        GoHome();
        ExpectHub();
        return !lost.empty();
    }
};

TEST_P(LostResponsesTest, NoErrorOfAPageBlocksTheHub) {
    // These appear only while the game leads the player.
    const std::set<VekScreen_Type> led{Screens::Main,
                                       Screens::LoadingScene,
                                       Screens::Social_Maintenance,
                                       Screens::Tutorial_TutorialCinematic,
                                       Screens::IntroEventScreen,
                                       Screens::Fight_Arena_Versus,
                                       Screens::Fight_Arena_Fight,
                                       Screens::Fight_Arena_Breakdown,
                                       Screens::Fight_Arena_Result,
                                       Screens::Teams_TeamChallenge_TeamChallengeResultScreen,
                                       Screens::TeamVsTeam_TVTVersusScreen,
                                       Screens::TeamVsTeam_TVTResultScreen};
    Enter();
    PrepareSubjects();
    int number = 0;
    for (const VekScreen_Type type : Enumeration::Values<VekScreen_Type>()) {
        // The number grows only for pages that have a template and aren't led, because the
        // conditions before it end the check early. Instance 1 thus gets the testable pages 1, 5,
        // 9 and so on, and the parts stay about equal.
        if (!VekBundleScreens::FindTemplate(type, "") || led.contains(type) || number++ % Parts != GetParam()) continue;
        SCOPED_TRACE(Enumeration::Name(type));
        const auto open = WayTo(type);
        if (!open) {
            ADD_FAILURE() << "this test has no subject for the page";
            continue;
        }
        // On its return to the player, a page often loads anew without a cover.
        const auto leaveToNextPage = [&] {
            open();
            Wait(0.5);
            ScreensManager::Instance().Open(Screens::Manager_HighScore_Index);
            Wait(0.5);
        };
        const auto goBack = [&] { Press(Key::Escape); };
        // One set for each way of losing, so that every operation can be lost anew in each of
        // them.
        LosingNetwork::Operations first, second, again;
        // Each round adds one operation, so a page that sends A and B takes three rounds: one for
        // A, one for B, and one that finds nothing new.
        while (LoseRequest(open, first, Place::AtHub) && !HasFatalFailure()) {
        }
        while (LoseRequest(open, second, Place::OnPage) && !HasFatalFailure()) {
        }
        // The page must be open below another one before each round. This happens while the
        // network is disarmed, so only requests sent on the return can be lost.
        do {
            leaveToNextPage();
        } while (LoseRequest(goBack, again, Place::AtHub) && !HasFatalFailure());
        if (HasFatalFailure()) return;
    }
}

// The range must match the remainders of the division by Parts, or some pages would go untested.
INSTANTIATE_TEST_SUITE_P(Pages, LostResponsesTest, testing::Range(0, Parts));

}
}
