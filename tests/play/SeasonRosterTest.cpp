/*
 * Plays the season roster screens as a player would and checks both what they show and the team
 * data behind them. The fixture starts the server in a chosen phase, opens screens and registers a
 * fighter, and EndPhase followed by ExpectEnd carries the game into the next phase. The first test
 * follows one weight class, number 5 in the data and row 4 in the lists, from registration to the
 * match. The second test adds another game for a team member, which obeys orders sent as text. The
 * steps build on the state left by earlier ones, so their order matters.
 */
#include "PlayedGame.h"

#include "base/ui/DropDownGrid.h"
#include "base/ui/ListView.h"
#include "client/disciplines/views/FighterInfoDisciplineDetails.h"
#include "client/fighters/PageScreens.h"
#include "client/player/UserController.h"
#include "client/player/UserTeam.h"
#include "client/seasons/RosterChoice.h"
#include "client/seasons/Screens.h"
#include "client/seasons/TeamVsTeamController.h"
#include "client/social/teams/TeamsController.h"
#include "client/training/Screens.h"
#include "support/OtherGame.h"

#include <algorithm>

namespace tolvex {
namespace {

using enum TeamVsTeamFighterStatus;

// A team's roster, from the first registration to the fight.
struct SeasonRosterTest : PlayedGame {
    static TeamVsTeamController& Season() { return TeamVsTeamController::Instance(); }
    static const TeamVsTeamData& Team() { return Season().UserTeamVsTeamData(); }
    // Reads the roster anew and erases from its own copy, so a StepUntil condition can call this
    // on every step to notice a change of status.
    static TeamFighters Those(TeamVsTeamFighterStatus status) {
        TeamFighters found = Team().AllFighters();
        std::erase_if(found, [&](const auto& fighter) { return fighter->Status != status; });
        return found;
    }
    bool IsAt(VekScreen_Type type) const { return ScreensManager::Instance().CurrentScreenTypeIs(type); }
    void Go(VekScreen_Type type, const Subject& subject = {}) {
        ScreensManager::Instance().Open(type, subject);
        // A failed ASSERT leaves only this helper, and the test would carry on. Callers that need
        // the result wrap the helper in ASSERT_NO_FATAL_FAILURE or check HasFailure.
        ASSERT_TRUE(StepUntil([&] { return IsAt(type); }));
        world->Run(1);
    }
    // Rows count from zero, so a row index is one below the weight class: row 4 of "options"
    // selects class "5". The return ends the search at the first list with this name, and FAIL is
    // reached if no list has it.
    void ClickRow(const std::string& list, int index) {
        for (ui::ListView* view : world->FindComponents<ui::ListView>())
            if (view->Object().Name() == list) return Click(view->RowAt(index)->Object());
        FAIL() << "there is no " << list;
    }
    // Swipes sideways from the middle of an object.
    void Swipe(const std::string& from, float by) {
        Input& input = Process::Get<Input>();
        // The start is measured once, before the press. All later positions are offsets from it,
        // so the path stays the same even if the object follows the pointer.
        const Vector2 place = Driver::PlaceOf(*Driver::Find(from));
        input.MoveMouse(place);
        world->Step(1.0 / 60);
        input.Press(MouseButton::Left);
        // Ten small moves, a frame apart, make this a drag rather than a jump. With by = -300 the
        // pointer is at -30 after the first step and at -300 after the last.
        for (int i = 1; i <= 10; ++i) {
            input.MoveMouse(place + Vector2{by * static_cast<float>(i) / 10, 0});
            world->Step(1.0 / 60);
        }
        input.Release(MouseButton::Left);
        world->Run(0.5);
    }
    static std::string ShownClass() {
        return Driver::Find("weightclassDropdown")->GetComponent<ui::DropDownGrid>()->GetSelectedValue()->id;
    }
    void EndPhase() {
        // The cast drops the fraction of a second, and the two extra seconds make up for it. With
        // 90.7 seconds left, the clock advances by 92 and stands 1.3 seconds past the end. A phase
        // must be running, because its end time is dereferenced.
        Advance(static_cast<std::int64_t>(
                    ServerDateTime::LeftUntil(*SeasonClock::GetCurrentPhaseEndTime()).TotalSeconds()) +
                2);
    }
    // Confirms the message and checks the next screen.
    void ExpectEnd(VekScreen_Type leadsTo) {
        // Any popup satisfies this wait, so earlier messages must be closed before a phase ends.
        // Otherwise an old message would be confirmed in place of the new one.
        ASSERT_TRUE(StepUntil([&] { return PopupSystem::Instance().IsShowingPopup(); }));
        world->Run(0.5);
        Click("okayButton");
        EXPECT_TRUE(StepUntil([&] { return IsAt(leadsTo); }));
        world->Run(0.5);
    }
    // A refused change is reported and leaves the status as it was.
    void ExpectRefusal(std::int64_t fighter, TeamVsTeamFighterStatus status) {
        const TeamVsTeamFighterStatus before = Team().GetTVTFighterData(fighter)->Status;
        // Empty means that no answer has come yet, while false means a refusal. A plain bool
        // couldn't tell the two apart, and the wait below would have nothing to wait for.
        std::optional<bool> worked;
        Season().ChangeTeamVsTeamFighterStatus(fighter, status, {this, [&](bool done) { worked = done; }});
        ASSERT_TRUE(StepUntil([&] { return worked.has_value(); }));
        EXPECT_FALSE(*worked);
        EXPECT_EQ(Team().GetTVTFighterData(fighter)->Status, before);
        // The refusal also shows the player a message. It is closed here, so that it doesn't cover
        // the next clicks or pass for the message that ExpectEnd waits for.
        ASSERT_TRUE(StepUntil([&] { return IsShown("okayButton"); }));
        world->Run(0.5);
        Click("okayButton");
        ASSERT_TRUE(StepUntil([&] { return !PopupSystem::Instance().IsShowingPopup(); }));
    }
    void EnterIn(const std::string& phase) {
        // The phase is pasted into the JSON as it is, so it must be a plain name: "Registration"
        // gives {"tutorialDone": true, "season": "Registration"}.
        server.StartAnew(R"({"tutorialDone": true, "season": ")" + phase + R"("})");
        EnterAs("captain");
        ASSERT_TRUE(StepUntil([&] { return !Team().AllFighters().empty(); }, 120));
        Go(Screens::TeamVsTeam_LandingScreen);
    }
    void EnterAs(const std::string& login) {
        ASSERT_NO_FATAL_FAILURE(EnterGymAs(login));
        world->Run(1);
        // A popup may greet the player after the login. Escape is pressed only if there is one, so
        // that the key can't act on the screen itself.
        if (PopupSystem::Instance().IsShowingPopup()) Press(Key::Escape);
    }
    // Registers a fighter for the weight class in the middle.
    void OfferFighter() {
        Go(Screens::TeamVsTeam_RegistrationScreen);
        Click("choose");
        ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::FighterSelect_TVTRegistrationFighterSelect); }));
        world->Run(1);
        ClickRow("fighters", 0);
        ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::TeamVsTeam_RegistrationScreen); }));
        // The "retract" button shows that the registration has gone through. Callers read the new
        // fighter's ID right after this, so returning earlier could leave them with no fighter.
        ASSERT_TRUE(StepUntil([&] { return IsShown("retract"); }));
    }
    // Looks at direct children only. A missing button also gives false, so a check that there is
    // no dot must first make sure that the button is shown.
    bool HasDot(const std::string& button) const {
        const SceneObject* const object = Driver::Find(button);
        return object && std::ranges::any_of(object->Children(), [](const SceneObject* child) {
                   return child->Name() == "RedDot" && child->ActiveInHierarchy();
               });
    }
};

}

TEST_F(SeasonRosterTest, IsRegisteredPickedAndSentIntoAMatch) {
    ASSERT_NO_FATAL_FAILURE(EnterIn("Registration"));
    const std::int64_t player = UserController::User()->Id;
    // The member may have fighters in the roster already, so the test compares with this count
    // instead of expecting exactly one.
    const std::size_t before = Team().GetMemberTVTFightersData(player).size();
    ASSERT_NO_FATAL_FAILURE(OfferFighter());
    EXPECT_EQ(Team().GetMemberTVTFightersData(player).size(), before + 1);
    Photograph("season-registration");
    const std::int64_t offered = Team().GetOwnedAvailableFighter(5)->ID();
    ExpectRefusal(offered, Accepted); // picking hasn't started
    Click("retract");
    ASSERT_TRUE(StepUntil([&] { return IsShown("choose"); }));

    Click("choose");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::FighterSelect_TVTRegistrationFighterSelect); }));
    world->Run(1);
    // The selection screen is already open when the class gets its fighter again, so the click on
    // row 0 comes too late. The callback is left empty because the next line watches the team's
    // data instead.
    Season().ChangeTeamVsTeamFighterStatus(offered, Available, {}); // as on another device
    ASSERT_TRUE(StepUntil([&] { return Team().GetOwnedAvailableFighter(5) != nullptr; }));
    world->Run(0.5);
    ClickRow("fighters", 0);
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::TeamVsTeam_RegistrationScreen); }))
        << "the weight class has its fighter already";
    // The captain's own fighter leaves the class again. The applicant who is picked later
    // therefore belongs to another manager, which the check of the "upgrade" button relies on.
    Click("retract");
    ASSERT_TRUE(StepUntil([&] { return IsShown("choose"); }));

    EndPhase();
    ExpectEnd(Screens::TeamVsTeam_LandingScreen);
    Go(Screens::TeamVsTeam_PassiveRosterReviewScreen);
    Photograph("season-review");
    ClickRow("classes", 4);
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::TeamVsTeam_ApplicantListScreen); }));
    world->Run(1);
    // Other fighters may be accepted already, so the steps below compare with this count: one more
    // after a pick, and back to it when the pick is undone.
    const auto accepted = Those(Accepted).size();
    Click("acceptActionBtn");
    ASSERT_TRUE(StepUntil([&] { return Those(Accepted).size() == accepted + 1; }));
    Photograph("season-applicants");
    // Row 0 must be the applicant who was just accepted, since undoing the pick on the next screen
    // has to lower the count again.
    ClickRow("applicants", 0);
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fighter_Information); }));
    Photograph("season-fighter");
    Click("card1");
    ASSERT_TRUE(StepUntil([&] { return IsShown("FighterInfoDisciplineDetails"); })) << "other managers' cards open too";
    Photograph("season-card");
    PopupSystem::Instance().HidePopup<FighterInfoDisciplineDetails>();
    world->Run(0.5);
    // Reads the label at each call, because the same button changes with the fighter's status. It
    // picks a fighter who isn't accepted, and opens the mental training of one who is.
    const auto mainStep = [] { return Driver::Find("seasonStep")->GetComponentInChildren<ui::Label>()->Text(); };
    Click("otherSeasonStep");
    ASSERT_TRUE(StepUntil([&] { return Those(Accepted).size() == accepted; }));
    EXPECT_EQ(mainStep(), "Pick");
    Click("seasonStep");
    ASSERT_TRUE(StepUntil([&] { return Those(Accepted).size() == accepted + 1; }));
    EXPECT_EQ(mainStep(), "Mental training");
    Click("seasonStep");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Training_MentalTrainingScreen); }));
    EXPECT_FALSE(IsShown("upgrade")) << "another manager's fighter";
    Photograph("season-mind");
    ScreensManager::Instance().OpenPreviousBundleScreen();
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fighter_Information); }));
    world->Run(0.5);
    ScreensManager::Instance().OpenPreviousBundleScreen();
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::TeamVsTeam_ApplicantListScreen); }));
    EndPhase();
    ExpectEnd(Screens::TeamVsTeam_LandingScreen);

    MatchupPointer match;
    // The match can be requested once its ID is known, so the IDs are refreshed and awaited first.
    Season().RefreshLastAndNextMatchupIDs();
    ASSERT_TRUE(StepUntil([&] { return Season().NextMatchupID().has_value(); }));
    Season().GetNextMatchup({this, [&](const MatchupPointer& next) { match = next; }});
    ASSERT_TRUE(StepUntil([&] { return match != nullptr; }));
    Go(Screens::TeamVsTeam_PassiveRosterScreen, RosterChoice{match, 5});
    Photograph("season-line-up");
    // A short drag must leave the class at 5, while the long one below moves it on to 6.
    Swipe("blue1", -20);
    EXPECT_EQ(ShownClass(), "5") << "the swipe is too short";
    Swipe("blue1", -300);
    EXPECT_EQ(ShownClass(), "6");
    Click("weightclassDropdown");
    Photograph("season-classes");
    ClickRow("options", 4);
    EXPECT_EQ(ShownClass(), "5");
    world->Run(0.5);
    // This has to be an ASSERT, because front() on the next line needs a fighter in the list.
    ASSERT_EQ(Those(Assigned).size(), 1U) << "the picked fighter goes unless the player chooses another one";
    const std::int64_t picked = Those(Assigned).front()->ID();
    // The team can stand in either corner, so the click goes to the second fighter on its own
    // side.
    Click(match->RedTeamData()->TeamId() == UserController::UserTeam().TeamID() ? "red2" : "blue2");
    world->Run(0.5);
    Click("select");
    // Checks the count as well as the ID: the new choice must replace the picked fighter and not
    // join them.
    ASSERT_TRUE(StepUntil([&] { return Those(Assigned).size() == 1 && Those(Assigned).front()->ID() != picked; }));
    const std::int64_t sent = Those(Assigned).front()->ID();
    // The match that was fetched earlier must learn of the change too. The fight is read again on
    // every step, and the fighter may be in either corner.
    ASSERT_TRUE(StepUntil([&] {
        const auto fight = match->GetTVTFight(5);
        return (fight->RedFighter() && fight->RedFighter()->ID() == sent) ||
               (fight->BlueFighter() && fight->BlueFighter()->ID() == sent);
    }));
    Photograph("season-sent");
    // Goes two seconds past the lock, for the same reason as in EndPhase.
    Advance(static_cast<std::int64_t>(ServerDateTime::LeftUntil(match->WhenDoesActiveRosterLock()).TotalSeconds()) + 2);
    ExpectEnd(Screens::Main); // the match screen was never opened
}

// Executes the orders of the test below.
OTHER_GAME(SeasonRosterTest, Ben) {
    OtherGame::Obey(*this, [&](const std::string& order) -> std::string {
        // The team's ID follows the word and a space: "join 42" gives "42" from position 5. The
        // answer is the member's user ID, which the captain needs to admit and later remove them.
        if (order.starts_with("join")) {
            EnterAs("veteran-ben");
            TeamsController::Instance().JoinTeam(std::stoll(order.substr(5)), {});
            // The player may be on the team at once or get a message first, so either one ends the
            // wait. Membership itself is awaited by the "offer" order, after the captain has had a
            // chance to respond.
            EXPECT_TRUE(StepUntil(
                [&] { return PopupSystem::Instance().IsShowingPopup() || UserController::UserTeam().IsOnTeam(); }));
            PopupSystem::Instance().HideMessagePopup();
            return std::to_string(UserController::CurrentOrLastUserID());
        }
        if (order == "offer") {
            EXPECT_TRUE(StepUntil([&] { return UserController::UserTeam().IsOnTeam(); }));
            Go(Screens::TeamVsTeam_LandingScreen);
            OfferFighter();
            // An empty answer tells the other game that something failed here. HasFailure also
            // counts earlier failures, so one failed order makes the later ones fail too.
            return HasFailure() ? "" : std::to_string(Team().GetOwnedAvailableFighter(5)->ID());
        }
        if (order == "review") {
            // Adds no time of its own, because the captain's game has already moved past the end
            // of the phase.
            Advance(0);
            ExpectEnd(Screens::TeamVsTeam_LandingScreen);
            // HasDot is also false for a missing button, so the button must be there before the
            // dot's absence means anything.
            EXPECT_TRUE(StepUntil([&] { return IsShown("reviewButton"); }));
            ExpectRefusal(Team().GetOwnedAvailableFighter(5)->ID(), Accepted); // only officers may pick
            EXPECT_FALSE(HasDot("reviewButton"));
        }
        if (order == "picked") {
            // The dots lead the member to the news: first on the landing screen's button, then at
            // the class, and last at the applicant.
            EXPECT_TRUE(StepUntil([&] { return HasDot("reviewButton"); }));
            Photograph("season-picked");
            Click("reviewButton");
            EXPECT_TRUE(StepUntil([&] { return IsShown("hasFighterUpdatedStatusRedDot"); }));
            ClickRow("classes", 4);
            EXPECT_TRUE(StepUntil([&] { return IsShown("isUpdatedStatusRedDot"); }));
            Photograph("season-picked-applicant");
        }
        // The "picked" order left the applicant list open. Losing the membership must bring the
        // player back to the landing screen without a click.
        if (order == "removed") EXPECT_TRUE(StepUntil([&] { return IsAt(Screens::TeamVsTeam_LandingScreen); }));
        return HasFailure() ? "" : "done";
    });
}

// The player is told about the pick on any screen.
TEST_F(SeasonRosterTest, TellsAMemberThatTheirFighterWasPicked) {
    ASSERT_NO_FATAL_FAILURE(EnterIn("Registration"));
    // Runs the OTHER_GAME named Ben above against the same server. Tell returns that game's answer
    // to an order.
    OtherGame ben(server, "SeasonRosterTest.Ben");
    ASSERT_TRUE(StepUntil([&] { return UserController::UserTeam().UserTeamData() != nullptr; }));
    const auto team = UserController::UserTeam().UserTeamData();
    const std::string user = ben.Tell("join " + std::to_string(team->TeamId()));
    ASSERT_NE(user, "");
    // A private team takes the player in only after this response. There is no wait here, because
    // the "offer" order waits for the membership.
    if (team->IsPrivate()) TeamsController::Instance().RespondToNonMemberRequest(std::stoll(user), true);
    const std::string offered = ben.Tell("offer");
    ASSERT_NE(offered, "");
    ASSERT_TRUE(StepUntil([&] { return Team().GetTVTFighterData(std::stoll(offered)) != nullptr; }))
        << "the fighter appears at once";

    EndPhase();
    // The member must review before the captain picks, since this order checks that there is no
    // dot yet.
    ASSERT_EQ(ben.Tell("review"), "done");
    Season().AddFighterToPassiveRoster(Team().GetTVTFighterData(std::stoll(offered)));
    ASSERT_TRUE(StepUntil([&] { return Team().GetTVTFighterData(std::stoll(offered))->Status == Accepted; }));
    EXPECT_EQ(ben.Tell("picked"), "done");
    TeamsController::Instance().RemoveMemberFromTeam(std::stoll(user));
    // The removal asks for confirmation first, so the dialog gets half a second to appear.
    world->Run(0.5);
    Click("confirmButton");
    ASSERT_TRUE(StepUntil([&] { return !team->IsTeamMember(std::stoll(user)); }));
    EXPECT_EQ(ben.Tell("removed"), "done") << "the open page is only for members";
}

}
