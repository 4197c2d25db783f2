/*
 * Plays a championship match between two teams, from the choice of fighters to the final score, by
 * moving the server's time instead of waiting for it. The test finds a match that is still to
 * come, loads it, and passes to the moments that the match itself names: the lock of the roster,
 * the start, the next fight and the end. In between, a loop follows the evening from one weight
 * class to the next and checks which screen is shown. The loaded match is shared by all these
 * steps and is fetched again after the server has been killed.
 */
#include "PlayedGame.h"
#include "client/fights/FightManager.h"
#include "client/fights/FightScreens.h"
#include "client/fights/views/Fight.h"
#include "client/hub/Places.h"
#include "client/player/UserController.h"
#include "client/player/UserTeam.h"
#include "client/seasons/MatchupEvening.h"
#include "client/seasons/Screens.h"
#include "client/seasons/TeamVsTeamController.h"
#include "support/OtherGame.h"

namespace tolvex {
namespace {

struct TeamSeasonTest : PlayedGame {
    static TeamVsTeamController& Season() { return TeamVsTeamController::Instance(); }
    static MatchupEvening& Evening() { return MatchupEvening::Instance(); }
    bool IsAt(VekScreen_Type screen) const { return ScreensManager::Instance().CurrentScreenTypeIs(screen); }
    std::string TextOf(const std::string& label) const {
        for (const ui::Label* one : world->FindComponents<ui::Label>())
            if (one->Object().Name() == label) return one->Text();
        return "nothing";
    }
    // Starts a new world in this phase of the season.
    void BeginIn(const std::string& phase) {
        // The phase is pasted into the JSON as it is: "Championship" gives "season":
        // "Championship". It must not contain quotes.
        server.StartAnew(R"({"tutorialDone": true, "season": ")" + phase + "\"}");
    }
    // Closes a popup that may greet the player, as it would cover the screens that follow. Escape
    // is pressed once, so a popup that remains fails the wait.
    void EnterAs(const std::string& login) {
        ASSERT_NO_FATAL_FAILURE(EnterGymAs(login));
        world->Run(1);
        if (PopupSystem::Instance().IsShowingPopup()) Press(Key::Escape);
        ASSERT_TRUE(StepUntil([&] { return !PopupSystem::Instance().IsShowingPopup(); }));
    }
    // Moves the time just past a moment. The seconds left are cut to whole ones and one is added:
    // 59.4 becomes 60. If the moment is well past, the sum isn't positive and the time stays as it
    // is.
    void PassTo(DateTime moment, const std::string& levers = "") {
        const auto left = static_cast<std::int64_t>(ServerDateTime::LeftUntil(moment).TotalSeconds()) + 1;
        if (left > 0) Advance(left, levers);
        world->Run(0.5);
    }
    // Finds the next match that everybody can watch. The captain's own team may be out by then.
    std::int64_t FindNextMatch() {
        // Zero stands for no match found yet. A match counts if both teams are known and its start
        // is still ahead; of several, the last one in the list is kept.
        std::int64_t next = 0;
        const auto choose = [&](const TeamVsTeamController::Matchups* matchups) {
            // Without a list nothing is chosen, and the loop below simply asks again.
            if (!matchups) return;
            for (const MatchupPointer& one : *matchups)
                if (one->RedTeamData() && one->BlueTeamData() &&
                    !ServerDateTime::TimeHasExpired(one->BracketStartTime()))
                    next = one->ID();
        };
        EXPECT_TRUE(StepUntil([&] { // a new world computes its past matches first
            Season().GetListOfTeamVsTeamMatchups({this, choose});
            world->Run(1);
            return next != 0;
        }));
        return next;
    }
    MatchupPointer Load(std::int64_t id) {
        // The optional tells an answer without a match from no answer at all: the first ends the
        // wait, the second fails it. Both return null, so callers have to check.
        std::optional<MatchupPointer> match;
        Season().GetTeamVsTeamBracket(id, {this, [&](const MatchupPointer& loaded) { match = loaded; }});
        EXPECT_TRUE(StepUntil([&] { return match.has_value(); }));
        return match.value_or(nullptr);
    }
};

}

// The match runs from the first fight to the last message without input, and reveals no result early.
TEST_F(TeamSeasonTest, AChampionshipMatchRunsByItself) {
    BeginIn("Championship");
    ASSERT_NO_FATAL_FAILURE(EnterAs("captain"));
    const std::int64_t next = FindNextMatch();
    MatchupPointer match = Load(next);
    ASSERT_TRUE(match);
    EXPECT_EQ(SeasonClock::GetCurrentPhase(match->BracketStartTime()), TeamVsTeamPhase::Championship);
    int absent = 8; // so that the last weight class has no fight
    // A missing fighter has no effect in an excluded weight class.
    for (const TVTFightPointer& fight : match->TVTFights())
        if (fight->ThisWeightclassIsExcluded && fight->WeightClass == absent) absent = 3;
    // This is a fragment with a leading comma, such as , "absent": 8, and not a whole object. It
    // goes along with each step up to the start of the match.
    const std::string levers = R"(, "absent": )" + std::to_string(absent);
    // One minute before the lock the fighters can still be chosen. The screen then stays open
    // while the time passes the lock, so the two photographs show both states.
    PassTo(match->WhenDoesActiveRosterLock() - TimeSpan::FromMinutes(1), levers);
    ScreensManager::Instance().Open(Screens::TeamVsTeam_FaceOffScreen, match);
    ASSERT_TRUE(StepUntil([&] { return IsShown("red1"); }));
    Photograph("evening-choice");
    PassTo(match->WhenDoesActiveRosterLock(), levers);
    Photograph("evening-locked");
    PassTo(match->BracketStartTime(), levers);
    ASSERT_TRUE(StepUntil([&] { return match->BracketEndTime().has_value(); }));

    // The results stay the same after a crash of the game and the server.
    const auto results = [&] {
        std::vector<std::pair<std::int64_t, FightResult>> all;
        for (const TVTFightPointer& fight : match->TVTFights())
            if (fight->FightData()) all.emplace_back(fight->FightData()->Id, fight->FightData()->FightResult);
        return all;
    };
    // Weight classes without a fight, whether excluded or lacking a fighter, don't count towards
    // the six.
    ASSERT_TRUE(StepUntil([&] { return results().size() == 6; }));
    const auto before = results();
    // SIGKILL can't be handled, so the server gets no chance to save anything on its way out.
    // Equal results must come from what it had kept before or can compute again.
    server.Kill(SIGKILL);
    server.Start();
    ASSERT_NO_FATAL_FAILURE(EnterAs("captain"));
    match = Load(next);
    ASSERT_TRUE(match);
    EXPECT_EQ(results(), before);
    ScreensManager::Instance().Open(Screens::TeamVsTeam_FaceOffScreen, match);
    world->Run(0.5);
    Photograph("evening-begins");
    // The match continues meanwhile, and the player joins at the current fight.
    ASSERT_TRUE(StepUntil([&] {
        if (IsShown("step")) Click("step");
        return Evening().Shown() != nullptr;
    }));

    // Counts only the weight classes with a fight; the first of them gets the closer checks and
    // the photographs.
    int held = 0;
    // Starts at the class being shown, not at the first one, since the match went on during the
    // restart. If class 3 is on, the loop covers 3 to 8.
    for (std::uint8_t weightClass = Evening().Shown()->WeightClass; weightClass <= 8; ++weightClass) {
        ASSERT_TRUE(StepUntil([&] {
            return IsAt(Screens::TeamVsTeam_TVTVersusScreen) && Evening().Shown()->WeightClass == weightClass;
        })) << int(weightClass);
        const TVTFightPointer fight = Evening().Shown();
        if (!fight->FightData()) {
            Photograph(fight->ThisWeightclassIsExcluded ? "evening-excluded" : "evening-free-point");
        } else if (++held == 1) {
            Photograph("evening-versus");
        }
        // The duration is cut to whole seconds, and the extra second makes sure that the versus
        // screen is over.
        Advance(static_cast<std::int64_t>(TeamVsTeamController::VersusScreenDuration()) + 1);
        // A class without a fight has neither an arena nor a result screen, so the next versus
        // screen or the end of the evening follows directly.
        if (!fight->FightData()) continue;

        ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Fight_Arena_Fight); }));
        // A fight that appears before its own date would reveal its result early.
        EXPECT_GE(CustomDate::ServerNow(), CustomDate::ToDateTime(fight->FightData()->Date)) << "it isn't live yet";
        if (held == 1) {
            const FightDTO& record = *Fight::Current()->Wrapper()->FightData;
            ASSERT_TRUE(record.RedTeam && record.BlueTeam) << "the arena shows both team colors";
            EXPECT_NE(record.RedTeam->TeamId, record.BlueTeam->TeamId);
            Photograph("evening-fight");
        }
        Fight::Current()->SetFightSpeed(30);
        ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::TeamVsTeam_TVTResultScreen); }));
        if (held == 1) {
            world->Run(2);
            Photograph("evening-result");
        }
        // The fight was watched at a higher speed, so the server's time may still be short of the
        // next one.
        PassTo(Evening().NextFightTime());
    }
    ASSERT_TRUE(StepUntil([&] { return PopupSystem::Instance().IsShowingPopup(); }));
    Photograph("evening-over");
    Press(Key::Enter);
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::TeamVsTeam_FaceOffScreen); }));
    PassTo(*match->BracketEndTime());
    Photograph("evening-after");
    // An empty winner differs from both false and true, so without a winner both lights are
    // expected. If red has won, only the red one is.
    EXPECT_EQ(IsShown("redLight"), match->IsRedTeamWinner() != false) << "only the winner's side is lit";
    EXPECT_EQ(IsShown("blueLight"), match->IsRedTeamWinner() != true);
    int won = 0;
    // Counts the fights whose winner is known, whichever side it is, because the total is compared
    // with the scores of both teams together.
    for (const TVTFightPointer& fight : match->TVTFights())
        won += fight->RedTeamIsWinner() ? 1 : 0;
    EXPECT_EQ(match->RedScore() + match->BlueScore(), won);
    EXPECT_GE(won, 1) << "one class is won without a fight";
}

}
