#include "client/foundation/FrameHookService.h"
#include "client/seasons/TeamVsTeamController.h"
#include "shared/messages/Teams.h"
#include "support/GameClient.h"

namespace tolvex {
namespace {

using enum TeamVsTeamFighterStatus;

// A match of two teams, which begins so many minutes from now.
struct TeamMatchTest : GameClient {
    static constexpr std::int64_t red = 100;
    static constexpr std::int64_t blue = 200;

    GetTeamVsTeamBracketResponse answer;
    std::vector<std::string> heard;

    static std::int32_t In(double minutes) {
        return CustomDate::ToCustomDate(CustomDate::ServerNow()) + static_cast<std::int32_t>(60 * minutes);
    }
    static Record<TeamDTO> Team(std::int64_t id) { return std::make_shared<TeamDTO>(TeamDTO{.TeamId = id}); }
    static Record<TeamVsTeamFighterDTO> Fighter(std::int64_t id, int weightClass, TeamVsTeamFighterStatus status,
                                                int rests = 0) {
        constexpr float weights[] = {56, 61, 65, 70, 77, 84, 93, 110};
        auto fighter = std::make_shared<FighterSimpleDTO>();
        fighter->Id = id;
        fighter->Info = std::make_shared<FighterInfoDTO>();
        fighter->Info->Weight = weights[weightClass - 1];
        fighter->Info->Gender = 1;
        return std::make_shared<TeamVsTeamFighterDTO>(TeamVsTeamFighterDTO{
            .Fighter = fighter, .Slot = weightClass, .Status = status, .Hp = 100, .Cooldown = rests});
    }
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
        answer.RedFighters.Give();
        answer.BlueFighters.Give();
        answer.Fights.Give();
        for (int weightClass = 1; weightClass <= 8; ++weightClass) {
            answer.RedFighters.push_back(Fighter(red + weightClass, weightClass, Assigned));
            answer.BlueFighters.push_back(Fighter(blue + weightClass, weightClass, Assigned));
        }
    }
    std::shared_ptr<TVTMatchup> Match(double startsInMinutes, double lastsMinutes = 0) {
        answer.Bracket->FightDate = In(startsInMinutes);
        answer.Bracket->BracketDuration = 60 * lastsMinutes;
        const auto match = std::make_shared<TVTMatchup>(*answer.Bracket);
        match->UpdateFromBracketResponse(answer);
        return match;
    }
};

}

TEST_F(TeamMatchTest, GoesThroughItsEveningByTheClock) {
    using enum TVTMatchupState;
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
    answer.Bracket->BlueTeam = {};
    EXPECT_EQ(Match(100)->GetCurrentState(), Expired);
    EXPECT_EQ(Match(100)->WinnerTeamID(), red) << "nobody came";
    answer.Bracket->IsWaiting = true;
    EXPECT_EQ(Match(100)->GetCurrentState(), ActiveRosterSelection);
    EXPECT_FALSE(Match(100)->WinnerTeamID()) << "the other team is still to be found";
}

TEST_F(TeamMatchTest, TellsNothingOfAFightBeforeItIsOver) {
    answer.ExcludedSlot = 8;
    answer.BlueFighters.pop_back();                           // where nobody fights anyway
    answer.BlueFighters[6] = Fighter(blue + 7, 7, Accepted);  // nobody is sent, a point for red
    answer.RedFighters[5] = Fighter(red + 6, 6, Assigned, 2); // he still rests, a point for blue
    answer.Fights = {Fight(1, In(-4), FightResult::RedWinner), Fight(2, In(-2), FightResult::Tie),
                     Fight(3, In(-0.5), FightResult::BlueWinner), Fight(4, In(2), FightResult::BlueWinner)};
    const auto match = Match(-5, 30);
    using enum TVTFightState;
    const TVTFightState states[] = {Revealed, Revealed, OngoingFight, WaitingForOtherFight,
                                    Unknown,  Revealed, Revealed,     ExcludedWeightclass};
    for (std::uint8_t weightClass = 1; weightClass <= 8; ++weightClass)
        EXPECT_EQ(match->GetTVTFight(weightClass)->FightState(), states[weightClass - 1]) << int(weightClass);
    EXPECT_EQ(std::pair(match->RedScore(), match->BlueScore()), std::pair(2, 1));
    EXPECT_EQ(match->GetTVTFight(1)->GetTimeBasedHP(true), 40);
    EXPECT_EQ(match->GetTVTFight(3)->GetTimeBasedHP(true), 90);
    EXPECT_FALSE(match->WinnerTeam());
    const DateTime firstEnds = *match->GetTVTFight(1)->FightEnd();
    EXPECT_EQ(match->RedScoreUnspoiled(firstEnds), 1) << "the free point alone";
    EXPECT_EQ(match->RedScoreUnspoiled(firstEnds + TimeSpan::FromSeconds(1)), 2);
}

TEST_F(TeamMatchTest, AnnouncesEachChangeAndFollowsTheLineUp) {
    const auto match = Match(100);
    EXPECT_EQ(match->GetTVTFight(2)->RedFighter()->ID(), red + 2);
    answer.RedFighters[1] = Fighter(red + 2, 2, Accepted);
    answer.RedFighters.push_back(Fighter(red + 50, 2, Assigned));
    answer.RedFighters.erase(answer.RedFighters.begin()); // he was sold
    match->UpdateFromBracketResponse(answer);
    EXPECT_EQ(match->GetTVTFight(2)->RedFighter()->ID(), red + 50);
    EXPECT_FALSE(match->GetTVTFight(1)->RedFighter());
    EXPECT_FALSE(match->FighterIsInvolved(red + 1));

    const auto late = Match(15.02); // its game plans lock in a second
    std::optional<TVTMatchupState> told;
    late->OnUpdatedMatchup += {this, [&](const TVTMatchup& changed) { told = changed.GetCurrentState(); }};
    EXPECT_TRUE(StepUntil([&] { return told == TVTMatchupState::Countdown; }, 10));
}

}
