/*
 * Tests the client's side of the team season: single matches, the phases of the season, standings,
 * a team's fighters and the marks for unseen changes. TeamMatchTest builds a server answer by hand
 * and turns it into a match, so states and scores follow from the start times alone.
 * SeasonClockTest logs in to a server, moves its time to a chosen moment and loads the season's
 * events again after each move. The order matters there, since the phase times that a test reads
 * belong to the season loaded last.
 */
#include "client/events/GameEventController.h"
#include "client/foundation/FrameHookService.h"
#include "client/gym/Gym.h"
#include "client/language/LanguageSource.h"
#include "client/player/GameMoments.h"
#include "client/player/UserController.h"
#include "client/player/UserTeam.h"
#include "client/seasons/MatchupEvening.h"
#include "client/seasons/SeasonStanding.h"
#include "client/seasons/TeamVsTeamController.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/messages/Teams.h"
#include "support/GameClient.h"

namespace tolvex {
namespace {

using enum TeamVsTeamFighterStatus;

// Builds a fighter's record for one of the classes 1 to 8. The class also picks the weight, so
// slot and weight agree: class 3 gives weights[2], which is 65. Other classes would read outside
// the array. A manager of 0 stands for tests that don't ask who owns the fighter.
Record<TeamVsTeamFighterDTO> Fighter(std::int64_t id, int weightClass, TeamVsTeamFighterStatus status, int rests = 0,
                                     std::int64_t manager = 0) {
    constexpr float weights[] = {56, 61, 65, 70, 77, 84, 93, 110};
    auto fighter = std::make_shared<FighterSimpleDTO>();
    fighter->Id = id;
    fighter->UserId = manager;
    fighter->Info = std::make_shared<FighterInfoDTO>();
    fighter->Info->Weight = weights[weightClass - 1];
    return std::make_shared<TeamVsTeamFighterDTO>(
        TeamVsTeamFighterDTO{.Fighter = fighter, .Slot = weightClass, .Status = status, .Hp = 100, .Cooldown = rests});
}

// A match of two teams that begins in the given number of minutes.
struct TeamMatchTest : GameClient {
    static constexpr std::int64_t red = 100;
    static constexpr std::int64_t blue = 200;

    // The answer from which Match builds its matches. Changes to it stay for the rest of the test,
    // so later calls of Match see them too.
    GetTeamVsTeamBracketResponse answer;

    // Gives a moment in the server's whole seconds. Fractions of a minute work, and what is left
    // of a second is cut off: In(-0.5) lies 30 seconds back, and 15.02 minutes become 901 seconds.
    static std::int32_t In(double minutes) {
        return CustomDate::ToCustomDate(CustomDate::ServerNow()) + static_cast<std::int32_t>(60 * minutes);
    }
    static Record<TeamDTO> Team(std::int64_t id) { return std::make_shared<TeamDTO>(TeamDTO{.TeamId = id}); }
    // The fighters' IDs follow from the class, as in the constructor: class 4 is 104 against 204.
    // Each fight lasts about a minute, so one that began two minutes ago is over and one that
    // began 30 seconds ago still runs. Red's health drops from 90 to 40, which tells whether a
    // result is already shown.
    Record<TeamVsTeamFightDTO> Fight(int weightClass, std::int32_t start, FightResult result) const {
        auto fight = std::make_shared<FightDTO>();
        fight->Id = weightClass;
        fight->Date = start;
        fight->FightTime = 60.9;
        fight->FightResult = result;
        return std::make_shared<TeamVsTeamFightDTO>(TeamVsTeamFightDTO{.Slot = weightClass,
                                                                       .Fight = fight,
                                                                       .RedFighterId = red + weightClass,
                                                                       .BlueFighterId = blue + weightClass,
                                                                       .RedPreFightHp = 90,
                                                                       .RedPostFightHp = 40});
    }
    TeamMatchTest() {
        Service::RegisterService<IFrameHookService>().ServiceClass<FrameHookService>().Register();
        answer.Bracket = std::make_shared<TeamVsTeamBracketDTO>(
            TeamVsTeamBracketDTO{.Id = 7, .RedTeam = Team(red), .BlueTeam = Team(blue)});
        answer.RedFighters.Emplace();
        answer.BlueFighters.Emplace();
        answer.Fights.Emplace();
        // Both sides start with a full line-up, 101 to 108 against 201 to 208. Tests then change
        // single entries, where index 1 holds class 2.
        for (int weightClass = 1; weightClass <= 8; ++weightClass) {
            answer.RedFighters.push_back(Fighter(red + weightClass, weightClass, Assigned));
            answer.BlueFighters.push_back(Fighter(blue + weightClass, weightClass, Assigned));
        }
    }
    // Writes the times into the shared answer and builds a new match from it. The constructor gets
    // only the bracket; fighters and fights arrive with the update. A length of 0 means that the
    // match does not expire by its length.
    std::shared_ptr<TVTMatchup> Match(double startsInMinutes, double lastsMinutes = 0) {
        answer.Bracket->FightDate = In(startsInMinutes);
        answer.Bracket->BracketDuration = 60 * lastsMinutes;
        const auto match = std::make_shared<TVTMatchup>(*answer.Bracket);
        match->UpdateFromBracketResponse(answer);
        return match;
    }
};

// The season as reported by the server. Each test begins in the pause between two seasons.
struct SeasonClockTest : GameClient {
    explicit SeasonClockTest(const std::string& login = "captain") {
        Login(login);
        LoginBatchReceived(Ask(Operations::LoginBatchOp));
        Listen();
        const auto isOn = [] { return SeasonClock::GetCurrentPhase() != TeamVsTeamPhase::None; };
        const auto next = SeasonClock::GetCurrentPhaseEndTime();
        // If the pause has less than two days left, the clock first goes through the next season.
        // The pause that follows it is fresh, and tests may go back a day from its end.
        if (!isOn() && ServerDateTime::LeftUntil(*next) < TimeSpan::FromDays(2)) GoTo(next);
        // Asks again, because the step above may have led into a season. Its end is where the next
        // pause begins.
        if (isOn()) GoTo(SeasonClock::TeamVsTeamEventData()->EndDate());
    }
    // Loads the season's events and waits for the reply. A failed reply ends the wait as well,
    // since only its arrival is checked. The callback writes to a local variable, so the function
    // must not return before it has run.
    void Listen() {
        std::optional<bool> loaded;
        GameEventController::Instance().GetCurrentGameEvents({this, [&](bool worked) { loaded = worked; }}, true);
        ASSERT_TRUE(StepUntil([&] { return loaded.has_value(); }));
    }
    // Moves the server's time to one minute after the moment, so that a phase beginning there has
    // surely begun. The client learns of the new phase only through the loading that follows. An
    // empty moment is not allowed.
    void GoTo(std::optional<DateTime> moment) {
        Advance(static_cast<std::int64_t>(ServerDateTime::LeftUntil(*moment).TotalSeconds()) + 60,
                R"(, "managers": 0)");
        Listen();
    }
};

// Its test founds a team of its own and registers a fighter, so it uses another account than the
// rest.
struct OwnTeamTest : SeasonClockTest {
    OwnTeamTest() : SeasonClockTest("veteran") {}
};

}

TEST_F(TeamMatchTest, ChangesItsStateByTheClock) {
    using enum TVTMatchupState;
    // The pairs 61 and 59 lie on both sides of the limit at 60 minutes. A match that began a
    // minute ago is active with no length or with two minutes; one that began three minutes ago
    // with a length of two has expired. The third fight stays Unknown once the match runs, because
    // the answer holds no fights.
    const struct {
        double startsIn, lasts;
        TVTMatchupState match;
        TVTFightState fight;
    } cases[] = {{61, 0, ActiveRosterSelection, TVTFightState::FightersLockedIn},
                 {59, 0, FinalTweaks, TVTFightState::FightersLockedIn},
                 {14, 0, Countdown, TVTFightState::Countdown},
                 {-1, 0, FightsActive, TVTFightState::Unknown},
                 {-1, 2, FightsActive, TVTFightState::Unknown},
                 {-3, 2, Expired, TVTFightState::Unknown}};
    for (const auto& one : cases) {
        const auto match = Match(one.startsIn, one.lasts);
        EXPECT_EQ(match->GetCurrentState(), one.match) << one.startsIn;
        EXPECT_EQ(match->GetTVTFight(3)->FightState(), one.fight) << one.startsIn;
    }
    // Without a second team the match counts as decided, although it would start only in 100
    // minutes. IsWaiting turns the same gap into an opponent still to come, so the line-up opens
    // and nobody has won.
    answer.Bracket->BlueTeam = {};
    EXPECT_EQ(Match(100)->GetCurrentState(), Expired);
    EXPECT_EQ(Match(100)->WinnerTeamID(), red) << "there is no opponent";
    answer.Bracket->IsWaiting = true;
    EXPECT_EQ(Match(100)->GetCurrentState(), ActiveRosterSelection);
    EXPECT_FALSE(Match(100)->WinnerTeamID()) << "the opponent is not known yet";
}

TEST_F(TeamMatchTest, HidesAResultUntilTheFightIsOver) {
    answer.ExcludedSlot = 8;
    answer.BlueFighters.pop_back();                           // no fight in this class anyway
    answer.BlueFighters[1] = Fighter(blue + 2, 2, Accepted);  // blue sends no fighter: a point for red
    answer.RedFighters[5] = Fighter(red + 6, 6, Assigned, 2); // still resting: a point for blue later
    // Seen from now, fights 1 and 3 are over, fight 4 runs until about 30 seconds from now and
    // fight 5 begins in two minutes. Classes 2, 6 and 7 get no fight at all.
    answer.Fights = {Fight(1, In(-4), FightResult::RedWinner), Fight(3, In(-2), FightResult::Tie),
                     Fight(4, In(-0.5), FightResult::BlueWinner), Fight(5, In(2), FightResult::BlueWinner)};
    const auto match = Match(-5, 30);
    using enum TVTFightState;
    // Class 2 is already revealed as red's free point, while blue's free point in class 6 is held
    // back. Class 7 has two ready fighters but no fight, so nothing is known of it.
    const TVTFightState states[] = {
        Revealed, Revealed,           Revealed, OngoingFight, WaitingForOtherFight, WaitingForOtherFight,
        Unknown,  ExcludedWeightclass};
    // The cast in the message prints the class as a number; a std::uint8_t would come out as a
    // character.
    for (std::uint8_t weightClass = 1; weightClass <= 8; ++weightClass)
        EXPECT_EQ(match->GetTVTFight(weightClass)->FightState(), states[weightClass - 1]) << int(weightClass);
    // Red has fight 1 and the free point of class 2. The tie in class 3 gives nobody a point, and
    // blue's results in classes 4 to 6 are still hidden.
    EXPECT_EQ(std::pair(match->RedScore(), match->BlueScore()), std::pair(2, 0));
    // A fight that is over shows the health after it, a running one the health before it, so the
    // bar gives no result away.
    EXPECT_EQ(match->GetTVTFight(1)->GetTimeBasedHP(true), 40);
    EXPECT_EQ(match->GetTVTFight(4)->GetTimeBasedHP(true), 90);
    EXPECT_FALSE(match->WinnerTeam());
    const DateTime firstEnds = *match->GetTVTFight(1)->FightEnd();
    // A result counts only after the fight's end, not at that very second. One second later fight
    // 1 gives the first point, and within the minute the free point of class 2 makes it 2.
    EXPECT_EQ(match->RedScoreUnspoiled(firstEnds), 0);
    EXPECT_EQ(match->RedScoreUnspoiled(firstEnds + TimeSpan::FromSeconds(1)), 1) << "the free point counts later";
    EXPECT_EQ(match->RedScoreUnspoiled(firstEnds + TimeSpan::FromSeconds(60)), 2);
    // With a length of four minutes the match ended a minute ago, which releases the free point of
    // class 6. The wins in classes 4 and 5 stay out, as those fights are not over.
    EXPECT_EQ(Match(-5, 4)->BlueScore(), 1) << "the match is over";
}

TEST_F(TeamMatchTest, ReportsEachChangeAndFollowsTheLineUp) {
    const auto match = Match(100);
    EXPECT_EQ(match->GetTVTFight(2)->RedFighter()->ID(), red + 2);
    answer.RedFighters[1] = Fighter(red + 2, 2, Accepted);
    // Fighter 102 is now merely accepted and 150 is assigned to the same class, so the line-up
    // must follow the status and not the order of the list.
    answer.RedFighters.push_back(Fighter(red + 50, 2, Assigned));
    // This has to come last, because it shifts the indexes: before it, index 1 is class 2.
    answer.RedFighters.erase(answer.RedFighters.begin()); // the fighter was sold
    match->UpdateFromBracketResponse(answer);
    EXPECT_EQ(match->GetTVTFight(2)->RedFighter()->ID(), red + 50);
    EXPECT_FALSE(match->GetTVTFight(1)->RedFighter());
    EXPECT_FALSE(match->FighterIsInvolved(red + 1));

    const auto late = Match(15.02); // its game plans lock in a second
    std::optional<TVTMatchupState> told;
    late->OnUpdatedMatchup += {this, [&](const TVTMatchup& changed) { told = changed.GetCurrentState(); }};
    // The start lies 901 seconds ahead and the limit is at 15 minutes, so the state changes after
    // about a second. No new answer arrives; the match has to notice the change by itself and
    // report it.
    EXPECT_TRUE(StepUntil([&] { return told == TVTMatchupState::Countdown; }, 10));
}

// The last season's rewards wait until the next one begins.
TEST_F(SeasonClockTest, KeepsTheLastSeasonWhileTheNextIsAnnounced) {
    using enum TeamVsTeamPhase;
    const std::int64_t last = SeasonClock::TeamVsTeamEventData()->InstanceID();
    ASSERT_NE(last, 0);
    const auto next = SeasonClock::GetCurrentPhaseEndTime();
    GoTo(*next - TimeSpan::FromDays(1));
    // GoTo has loaded the events once already. Loading them again during the announcement must not
    // swap the season either.
    Listen();
    EXPECT_EQ(SeasonClock::TeamVsTeamEventData()->InstanceID(), last);
    EXPECT_EQ(SeasonClock::GetCurrentPhase(), None);
    EXPECT_EQ(SeasonClock::GetCurrentPhaseEndTime(), next);
    GoTo(next);
    EXPECT_NE(SeasonClock::TeamVsTeamEventData()->InstanceID(), last);
    EXPECT_EQ(SeasonClock::GetCurrentPhase(), Registration);
    // Phases follow each other without a gap: Registration ends at the moment when Approval
    // starts.
    EXPECT_EQ(SeasonClock::GetCurrentPhaseEndTime(), SeasonClock::GetPhaseStartTime(Approval));
}

TEST_F(SeasonClockTest, LeavingTheTeamResetsTheScore) {
    const auto season = SeasonClock::TeamVsTeamEventData();
    season->UpdateScore(900);
    // Stage 1 offers 10 Cash, so there is something to collect that the departure has to take
    // away.
    season->UpdateStageReward({{1, {{CurrencyType::Cash, 10}}}});
    UserController::UserTeam().LeaveTheCurrentTeam();
    EXPECT_EQ(season->Score(), 0);
    EXPECT_FALSE(TeamVsTeamController::GetFirstAvailableStageReward());
}

// In the tournament, teams share places that are no ranks: place 5 is the round of 16.
TEST_F(SeasonClockTest, NamesTheRoundThatATeamHasReached) {
    // The expected names are real English texts, so they need the language file.
    Texts::SetProvider(std::make_shared<LanguageSource>("LocKitLanguages"));
    EXPECT_EQ(PositionName(5, false), "Rank 5");
    EXPECT_EQ(PositionName(5, true), "Top 16");
    EXPECT_EQ(PositionName(2, true), "Finalist");
    EXPECT_EQ(PositionName(17, true), "Rank 17") << "not in the tournament";
}

// Links also lead to old matches.
TEST_F(SeasonClockTest, CountsNoDaysOfEarlierSeasons) {
    Texts::SetProvider(std::make_shared<LanguageSource>("LocKitLanguages"));
    const DateTime begin = SeasonClock::TeamVsTeamEventData()->StartDate();
    const auto dayOfMatch = [](DateTime start) {
        return MatchupEvening::FightDay(
            TVTMatchup(TeamVsTeamBracketDTO{.Id = 7, .FightDate = CustomDate::ToCustomDate(start)}));
    };
    // The clock stands in the pause after this season, yet its first day is still counted as day
    // 1. The count thus depends on the match's date and not on the present.
    EXPECT_EQ(dayOfMatch(begin), "Sign-up, day 1 / 2");
    EXPECT_EQ(dayOfMatch(begin - TimeSpan::FromDays(1)), "This season is over.");
}

TEST_F(SeasonClockTest, OnlyTheBestTeamsWaitForTheTournament) {
    const auto reaches = [](double score, std::int32_t position) {
        return SeasonStanding({.Score = score, .Position = position}).ReachesTournament();
    };
    // The divisions are sorted from below, so the last one is the highest. Its requirement is read
    // from the stored data, which keeps the test valid if the number changes.
    const double highest =
        Storage::GetGrid<TeamVsTeamDivisionGSI>()->Get(SeasonStanding::DivisionsFromBelow().back())->Requirement;
    // Both conditions must hold and both limits are included: exactly the required score at place
    // 16 is enough, while place 17 or one point less is not.
    EXPECT_TRUE(reaches(highest, 16));
    EXPECT_FALSE(reaches(highest, 17));
    EXPECT_FALSE(reaches(highest - 1, 1)) << "a lower division";
}

TEST_F(SeasonClockTest, FindsAMembersOnlyFighterInAClass) {
    constexpr std::int64_t anna = 1, ben = 2;
    TeamVsTeamData team;
    RecordList<TeamVsTeamFighterDTO> records;
    records = {Fighter(11, 1, Available, 0, anna), Fighter(12, 2, Available, 0, anna),
               Fighter(22, 2, Unavailable, 0, ben), Fighter(13, 3, Accepted, 0, anna),
               Fighter(23, 3, Assigned, 0, ben)};
    records.erase(records.begin()); // Anna has withdrawn the flyweight
    team.FillTVTFightersData(records);
    // Turns a missing fighter into 0, an ID that none of these records has.
    const auto idOf = [](const TeamFighterPointer& fighter) { return fighter ? fighter->ID() : 0; };

    GoTo(SeasonClock::GetCurrentPhaseEndTime());
    EXPECT_EQ(idOf(team.GetTheOnlyRegisteredFighter(anna)), 12);
    EXPECT_EQ(idOf(team.GetTheOnlyRegisteredFighter(ben)), 0) << "Ben's fighter 22 is unavailable";
    EXPECT_TRUE(team.CheckIfFighterIsTheOnlyFighterInItsWeightClass(12));
    // Class 3 also holds Ben's fighter 23, so 13 is not alone there.
    EXPECT_FALSE(team.CheckIfFighterIsTheOnlyFighterInItsWeightClass(13));
    EXPECT_EQ(idOf(team.GetTheOnlyAcceptedFighter(anna)), 0) << "no fights in this phase";
    EXPECT_FALSE(team.IsTeamRegistrationQualified());

    // From here on accepted fighters count instead of registered ones. Fighter 23 is assigned and
    // not merely accepted, which leaves 13 as the only one in reserve for class 3.
    GoTo(SeasonClock::GetPhaseStartTime(TeamVsTeamPhase::Qualification));
    EXPECT_EQ(idOf(team.GetTheOnlyRegisteredFighter(anna)), 0);
    EXPECT_EQ(idOf(team.GetTheOnlyAcceptedFighter(anna)), 13);
    EXPECT_EQ(idOf(team.GetTheOnlyAcceptedFighter(ben)), 0) << "this fighter is in the line-up";
}

// The question before leaving must say that the team ends, not which weight class lacks a fighter.
TEST_F(OwnTeamTest, NobodyMissesTheFighterOfTheLastMember) {
    GoTo(SeasonClock::GetCurrentPhaseEndTime());
    CreateTeamRequest founded{.Name = "Night Shift", .Tag = "NSH", .Description = "We train at night."};
    founded.IsPrivate = true;
    UserController::UserTeam().JoinTeam(std::make_shared<TeamData>(Ask(Operations::CreateTeamOp, founded).TeamDto));
    auto& season = TeamVsTeamController::Instance();
    const std::int64_t self = UserController::User()->Id;
    season.ChangeTeamVsTeamFighterStatus(Gym::Current()->OwnedFighterIDs().front(), Available, {});
    // The player must really hold the only fighter of a class first. Otherwise the missing tie
    // below would prove nothing.
    ASSERT_TRUE(StepUntil([&] { return season.UserTeamVsTeamData().GetTheOnlyRegisteredFighter(self) != nullptr; }));
    EXPECT_EQ(season.TieOf(self).reason, TeamSeasonTie::Reason::None);
}

// Changes are marked as new only in the current phase and until the player has seen them.
TEST_F(SeasonClockTest, RemembersWhatThePlayerHasSeen) {
    // During the pause the clock still holds the last season. This step loads the new one, from
    // which the next line takes the start of Approval.
    GoTo(SeasonClock::GetCurrentPhaseEndTime());
    GoTo(SeasonClock::GetPhaseStartTime(TeamVsTeamPhase::Approval));
    TeamVsTeamData team;
    RecordList<TeamVsTeamFighterDTO> records;
    records = {Fighter(1, 1, Accepted), Fighter(2, 2, Available)};
    team.FillTVTFightersData(records);
    const DateTime change = CustomDate::ServerNow();
    LastFighterStatusUpdateDatePrefs seen;
    EXPECT_TRUE(seen.HaveUnSeenLastFighterStatusUpdate(team, 1, change));
    EXPECT_FALSE(seen.HaveUnSeenLastFighterStatusUpdate(team, 2, change)) << "the fighter wasn't picked";
    // The clock stands about a minute after the start of Approval, so one day earlier lies before
    // this phase.
    EXPECT_FALSE(seen.HaveUnSeenLastFighterStatusUpdate(team, 1, change - TimeSpan::FromDays(1)))
        << "from an earlier phase";
    seen.AddNewEntry(1, change);
    // An older entry must not replace a newer one, or the change would count as unseen again.
    seen.AddNewEntry(1, change - TimeSpan::FromMinutes(1));
    EXPECT_FALSE(seen.HaveUnSeenLastFighterStatusUpdate(team, 1, change));
    // Loading into a new object shows that the entries were stored and not just held in memory.
    auto kept = LastFighterStatusUpdateDatePrefs::Load();
    EXPECT_FALSE(kept.HaveAnyUnSeenLastFighterStatusUpdate(team, change));
    EXPECT_TRUE(kept.HaveAnyUnSeenLastFighterStatusUpdate(team, change + TimeSpan::FromMinutes(1)));
}

}
