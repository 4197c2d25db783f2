/*
 * Plays the pages of the team season in different phases: rewards while no phase is running,
 * another team's page, a team that does not take part, and a test season. Each test starts a fresh
 * server with its phase, enters the gym, waits for the season's data and then opens the pages
 * directly. Rewards are checked by computing the promise from the team's standing and comparing it
 * with what the player owns before and after the claim.
 */
#include "PlayedGame.h"

#include "client/link/Ask.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/seasons/Screens.h"
#include "client/seasons/SeasonReward.h"
#include "client/seasons/TeamVsTeamController.h"
#include "client/social/teams/TeamsController.h"
#include "shared/messages/GameEvents.h"
#include "shared/messages/Operations.h"

#include <algorithm>

namespace tolvex {
namespace {

struct SeasonHomeTest : PlayedGame {
    static TeamVsTeamController& Season() { return TeamVsTeamController::Instance(); }

    // The settings are pasted into the JSON object behind the season, so they must be empty or
    // begin with a comma, like the "values" in the last test.
    void EnterIn(const std::string& phase, const std::string& settings = "", const std::string& login = "captain") {
        server.StartAnew(R"({"tutorialDone": true, "season": ")" + phase + "\"" + settings + "}");
        // A failed ASSERT inside a helper only leaves that helper. This wrapper ends the caller
        // too, and the tests wrap EnterIn for the same reason.
        ASSERT_NO_FATAL_FAILURE(EnterGymAs(login));
        ASSERT_TRUE(StepUntil([] { return SeasonClock::TeamVsTeamEventData() != nullptr; }));
        world->Run(1);
        // Closes what may have opened on entering, so that later waits for a popup are not met by
        // an old one.
        if (PopupSystem::Instance().IsShowingPopup()) Press(Key::Escape);
    }
    // Waits for the screen and for the end of its loading, so callers can check its contents at
    // once. Without a subject, the landing page shows the player's own team; with a team's ID, it
    // shows that team.
    void Go(VekScreen_Type screen, const Subject& subject = {}) {
        ASSERT_TRUE(ScreensManager::Instance().Open(screen, subject));
        ASSERT_TRUE(StepUntil([&] {
            const auto* const current = ScreensManager::Instance().CurrentScreen();
            return current->ScreenType() == screen && !current->IsShowingLoading();
        }));
        world->Run(0.5);
    }
    // Turns an answer that comes by callback into a return value, by running the game until the
    // callback has filled it. EXPECT is used because ASSERT cannot stand in a function that
    // returns a value.
    SeasonStanding Standing() {
        std::optional<SeasonStanding> standing;
        Season().GetTeamVsTeamDivisionStatus(
            *UserController::UserTeam().TeamID(),
            {this, [&](const GetTeamVsTeamDivisionStatusResponse* status) { standing = SeasonStanding(*status); }});
        EXPECT_TRUE(StepUntil([&] { return standing.has_value(); }));
        return *standing;
    }
};

}

// The player gets exactly the promised rewards, each once.
TEST_F(SeasonHomeTest, PaysForTheDivisionAndTheTournamentRank) {
    ASSERT_NO_FATAL_FAILURE(EnterIn("None"));
    Go(Screens::TeamVsTeam_LandingScreen);
    const SeasonStanding standing = Standing();
    ASSERT_TRUE(standing.IsInHighestDivision());
    EXPECT_FALSE(IsShown("registrationButton"));
    Photograph("season-home-pause");
    std::vector<bool> ofTournament;
    // Two rewards are expected. The limit of three lets a surplus one appear in the comparison
    // below instead of repeating without end.
    while (IsShown("claim") && ofTournament.size() < 3) {
        // The standing never changes here, yet each claim moves the result on: first the
        // division's reward, then the tournament's, and finally the state Claimed.
        const SeasonReward promised = SeasonReward::Of(standing);
        ofTournament.push_back(promised.isOfTournament);
        const ItemIdCount first = promised.items.front();
        const std::int32_t before = Owned(first.ItemId);
        Click("claim");
        ASSERT_TRUE(StepUntil([&] { return IsShown("TVTRewardsPopup"); }));
        world->Run(0.5);
        Photograph(promised.isOfTournament ? "season-reward-tournament" : "season-reward-division");
        EXPECT_EQ(Owned(first.ItemId) - before, first.Count);
        Press(Key::Escape);
        ASSERT_TRUE(StepUntil([&] { return !PopupSystem::Instance().IsShowingPopup(); }));
        world->Run(1);
    }
    EXPECT_EQ(ofTournament, (std::vector{false, true}));
    EXPECT_EQ(SeasonReward::Of(standing).state, TVTRewardState::Claimed);
    // With the same score but position 1000, only the division's reward is due, and that has been
    // claimed already.
    const SeasonStanding missedTheTournament({.Score = static_cast<double>(standing.Score()), .Position = 1000});
    EXPECT_EQ(SeasonReward::Of(missedTheTournament).state, TVTRewardState::Claimed);

    // The first visit also pays for the divisions that the team has reached.
    Go(Screens::TeamVsTeam_DivisionLadderScreen);
    ASSERT_TRUE(IsShown("claimButton"));
    Pull(R"({"path": "ClaimGameEventMilestone", "times": 1, "code": 32298})");
    Click("claimButton");
    ASSERT_TRUE(StepUntil([&] { return PopupSystem::Instance().IsShowingPopup(); })) << "the failure is reported";
    Photograph("season-ladder-refused");
    Press(Key::Escape);
    ASSERT_TRUE(StepUntil([&] { return !PopupSystem::Instance().IsShowingPopup(); }));
    // Read after the refusal, so the growth can only be due to the second press.
    const std::int32_t credits = UserController::UserEconomy().Tokens().Count;
    Click("claimButton");
    ASSERT_TRUE(StepUntil([&] { return UserController::UserEconomy().Tokens().Count > credits; }));
    ASSERT_TRUE(StepUntil([&] { return IsShown("claimedIndicator") && !PopupSystem::Instance().IsShowingPopup(); }));
    Photograph("season-ladder");

    // Collects the next one as on another device. The page still offers it, and learns from the refusal.
    const auto season = SeasonClock::TeamVsTeamEventData();
    const std::int32_t next = season->GetAssociatedMilestones().at(1).ID;
    bool isTaken = false;
    // Goes to the server directly and not through the page, so the page's data does not list this
    // milestone as claimed until the refused press below.
    Ask(Operations::ClaimGameEventMilestoneOp, {.EventInstanceId = season->InstanceID(), .Milestone = next},
        {.settled = {this, [&] { isTaken = true; }}});
    ASSERT_TRUE(StepUntil([&] { return isTaken; }));
    world->Run(0.5);
    Click("claimButton");
    ASSERT_TRUE(StepUntil([&] { return PopupSystem::Instance().IsShowingPopup(); }));
    EXPECT_TRUE(StepUntil([&] { return std::ranges::count(season->WrappedDTO()->ClaimedMilestones, next) > 0; }));

    Go(Screens::TeamVsTeam_TournamentBracketsScreen);
    const auto champion = Season().CurrentTournament()->GetChampionTeam();
    ASSERT_TRUE(champion);
    EXPECT_TRUE(IsShown("winner"));
    EXPECT_TRUE(Reads(champion->Name()));
    Photograph("season-tree");
}

// Players outside a team see its results, but none of its members' actions.
TEST_F(SeasonHomeTest, ShowsOthersOnlyATeamsResults) {
    ASSERT_NO_FATAL_FAILURE(EnterIn("Qualification"));
    Go(Screens::TeamVsTeam_LandingScreen);
    // The ID can be known before the matchup itself has loaded, and both are dereferenced below.
    ASSERT_TRUE(StepUntil([&] { return Season().NextMatchupID() && Season().GetMatchup(*Season().NextMatchupID()); }));
    EXPECT_TRUE(IsShown("nextMatchupButton"));
    EXPECT_TRUE(IsShown("rewardSection"));
    const auto next = Season().GetMatchup(*Season().NextMatchupID());
    const std::int64_t own = *UserController::UserTeam().TeamID();
    // The own team can be on either side. If it is 7 and the match is red 7 against blue 9, the
    // other team is 9.
    const std::int64_t other =
        next->RedTeamData()->TeamId() == own ? next->BlueTeamData()->TeamId() : next->RedTeamData()->TeamId();
    Go(Screens::TeamVsTeam_LandingScreen, other);
    // The badge shows that the page has its contents, so the missing buttons below are not just
    // late.
    EXPECT_TRUE(IsShown("divisionBadge"));
    for (const char* const forMembers :
         {"nextMatchupButton", "lastMatchupButton", "teamRosterButton", "divisionsButton", "reward"})
        EXPECT_FALSE(IsShown(forMembers)) << forMembers;
    Photograph("season-home-stranger");
}

// A team that was founded too late can watch and is told why.
TEST_F(SeasonHomeTest, TellsATeamThatItDoesNotTakePart) {
    // The veteran enters without a team and can therefore found one while the qualification is
    // already running.
    ASSERT_NO_FATAL_FAILURE(EnterIn("Qualification", "", "veteran"));
    TeamData draft(std::make_shared<TeamDTO>());
    draft.UpdateData("Night Watch", "NW", "We train at night.", 0, 0, false);
    TeamsController::Instance().CreateTeam(draft, {});
    ASSERT_TRUE(StepUntil([&] { return UserController::UserTeam().IsOnTeam(); }));
    Go(Screens::TeamVsTeam_LandingScreen);
    Photograph("season-home-outside");
    // Go itself asserts that the page opens and finishes loading for such a team; the texts are
    // kept in the photographs.
    Go(Screens::TeamVsTeam_DivisionLadderScreen);
    Photograph("season-ladder-outside");
}

TEST_F(SeasonHomeTest, PromisesNoRewardsInATestSeason) {
    ASSERT_NO_FATAL_FAILURE(
        EnterIn("Qualification", R"(, "values": {"Configs": {"tvt_beta_season": {"Value": "1"}}})"));
    // Opened without Go, because the notice of the first visit has to be awaited and answered
    // before the page is examined.
    ASSERT_TRUE(ScreensManager::Instance().Open(Screens::TeamVsTeam_LandingScreen));
    ASSERT_TRUE(StepUntil([&] { return PopupSystem::Instance().IsShowingPopup(); })) << "the first visit has a notice";
    world->Run(0.5);
    Photograph("season-test-told");
    Click("okayButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("divisionBadge") && IsShown("betaDisclaimer"); }));
    world->Run(1);
    Photograph("season-home-test");
    Go(Screens::TeamVsTeam_DivisionLadderScreen);
    Photograph("season-ladder-test");
}

}
