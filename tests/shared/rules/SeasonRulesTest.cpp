/*
 * Checks the rules that divide a season into parts: campaign stages with their coins, the stages
 * of timed events, and the phases of team against team. Campaign and event functions get their
 * dates and opponents as arguments. Phase lengths, fight times and skill points come from tables,
 * so those tests add their rows and call Load first. Stages of events and seasons count from 0,
 * whereas campaign stages count from 1.
 */
#include "shared/enums/ActivityStateType.h"
#include "shared/rules/CampaignHelper.h"
#include "shared/rules/GameEventHelper.h"
#include "shared/rules/TeamVsTeamHelper.h"
#include "shared/tables/ConfigGSI.h"
#include "shared/tables/FighterLevelGSI.h"
#include "support/TableTest.h"

namespace tolvex {

namespace {

class SeasonRulesTest : public TableTest {};

// Sets just the three fields that matter for the campaign progress and leaves the rest at their
// defaults.
Record<CampaignFighter2SimpleDTO> Opponent(std::uint8_t weightClass, std::int32_t stage, bool defeated) {
    auto opponent = std::make_shared<CampaignFighter2SimpleDTO>();
    opponent->Weightclass = weightClass;
    opponent->Stage = stage;
    opponent->Defeated = defeated;
    return opponent;
}

}

TEST_F(SeasonRulesTest, EveryTenthOpponentIsABoss) {
    EXPECT_EQ(CampaignHelper::GetCampaignCoinsReward(10), ItemIdCount(CurrencyType::CampaignCoins, 5));
    EXPECT_EQ(CampaignHelper::GetCampaignCoinsReward(11), ItemIdCount(CurrencyType::CampaignCoins, 2));
    // Zero is divisible by ten but stands before the first opponent, so it needs its own check.
    EXPECT_FALSE(CampaignHelper::IsBossStage(0));
    // Of 25 stages, 10 and 20 are bosses: 2 * 5 + 23 * 2 = 56.
    EXPECT_EQ(CampaignHelper::GetCampaignCoinsForSingleWeightclass(25), 56);

    const auto progress = CampaignHelper::GetCampaignProgress(
        {Opponent(3, 4, false), Opponent(1, 9, true), Opponent(1, 12, true), Opponent(1, 13, false)});
    // The progress of a weight class is its highest defeated stage. Class 1 reaches 12 because 13
    // is still undefeated, and class 3 is listed with 0 though nothing in it was won.
    EXPECT_EQ(progress, CampaignHelper::Progress({{3, 0}, {1, 12}}));
}

TEST_F(SeasonRulesTest, ReadsRewardsFromBytes) {
    const OrderedMap<std::int16_t, std::int32_t> expected{{1000, 7}};
    // The bytes are little-endian: a 16-bit count of 1, the 16-bit id 0x03E8, which is 1000, and
    // the 32-bit amount 7.
    EXPECT_EQ(CampaignHelper::ReadRewardData({1, 0, 0xE8, 3, 7, 0, 0, 0}), expected);
    EXPECT_TRUE(CampaignHelper::ReadRewardData({}).Empty());
}

TEST_F(SeasonRulesTest, DividesEventsIntoEqualStages) {
    Add<ConfigGSI>("key | Value", "tvt_fight_duration | 60", "tvt_fight_rounds | 3.5", "tvt_delay_between_fights | 15");
    Load();
    const DateTime start = DateTime::Utc(2024, 5, 1);
    const DateTime end = DateTime::Utc(2024, 5, 8);
    // Seven days in seven stages make 24 hours each, so hour 36 falls into stage 1.
    EXPECT_EQ(GameEventHelper::GetEventStage(start + TimeSpan::FromHours(36), start, end, 7), 1);
    EXPECT_EQ(GameEventHelper::GetEventStageStart(3, start, end, 7), start + TimeSpan::FromHours(72));
    // An event without length or stages must give stage 0 instead of dividing by zero.
    EXPECT_EQ(GameEventHelper::GetEventStage(end, start, start, 0), 0);
    // Eight fights with three rounds of one minute each, and eight pauses, before the next stage.
    EXPECT_EQ(GameEventHelper::GetTvtEventFightStart(0, start, end, 7), start + TimeSpan::FromMinutes(1440 - 26));
    // Stages of ten minutes are too short for the 26 minutes of fights. The start would lie before
    // the stage, so it is moved to one second after the stage begins.
    EXPECT_EQ(GameEventHelper::GetTvtEventFightStart(0, start, start + TimeSpan::FromMinutes(70), 7),
              start + TimeSpan::FromSeconds(1));
    // Two whole periods of 12 hours fit into 30 hours, and the current one began at hour 24. A
    // period of zero cannot repeat, and the next check gets back the time it passed in.
    EXPECT_EQ(GameEventHelper::GetStartDate(start + TimeSpan::FromHours(30), start, TimeSpan::FromHours(12)),
              start + TimeSpan::FromHours(24));
    EXPECT_EQ(GameEventHelper::GetStartDate(end, start, {}), end);
}

TEST_F(SeasonRulesTest, ASeasonHasFourPhases) {
    using enum TeamVsTeamPhase;
    Add<ConfigGSI>("key | Value", "tvt_registration_time | 2", "tvt_approval_time | 1", "tvt_qualification_time | 3",
                   "tvt_championship_time | 2");
    Load();
    // The lengths 2, 1, 3 and 2 fill stages 0 to 7; from stage 8 on the season is over.
    const TeamVsTeamPhase stages[] = {Registration,  Registration, Approval,     Qualification, Qualification,
                                      Qualification, Championship, Championship, None};
    for (int stage = 0; stage < 9; ++stage)
        EXPECT_EQ(TeamVsTeamHelper::GetPhase(stage), stages[stage]) << stage;
    // The championship begins after 2 + 1 + 3 stages. None counts as the phase after the last one
    // and begins at 8, while a value outside the enumeration gives 0.
    EXPECT_EQ(TeamVsTeamHelper::GetPhaseStartStage(Championship), 6);
    EXPECT_EQ(TeamVsTeamHelper::GetPhaseStartStage(None), 8);
    EXPECT_EQ(TeamVsTeamHelper::GetPhaseStartStage(TeamVsTeamPhase{9}), 0);
    EXPECT_EQ(TeamVsTeamHelper::GetTotalStages(), 8);
    EXPECT_EQ(TeamVsTeamHelper::GetStagesInPhase(Qualification), 3);
    EXPECT_EQ(TeamVsTeamHelper::GetStagesInPhase(None), 0);
}

TEST_F(SeasonRulesTest, TheBestFightersKeepTheirSkillsForTheTeam) {
    Add<FighterLevelGSI>("key | Level | SkillPoints", "1 | 1 | 100", "2 | 2 | 250");
    Load();
    using enum ActivityStateType;
    // The order of the members must match the names that the loop below binds.
    struct Case {
        std::int32_t maxSumSkills;
        ActivityStateType activity;
        TeamVsTeamPhase phase;
        bool mustKeep;
    };
    // With 300 skill points a locked-in fighter is held in each phase listed, but an active one
    // only in the championship. With 50 points even a locked-in fighter is free.
    const Case cases[] = {
        {300, TvTLockIn, TeamVsTeamPhase::Qualification, true},  {300, TvTLockIn, TeamVsTeamPhase::None, true},
        {300, TvTActive, TeamVsTeamPhase::Qualification, false}, {300, TvTActive, TeamVsTeamPhase::Championship, true},
        {300, TvTPassive, TeamVsTeamPhase::Championship, true},  {50, TvTLockIn, TeamVsTeamPhase::Championship, false}};
    for (const auto& [maxSumSkills, activity, phase, mustKeep] : cases)
        EXPECT_EQ(TeamVsTeamHelper::MustKeepSkills(maxSumSkills, static_cast<std::int32_t>(activity), phase), mustKeep)
            << maxSumSkills << ' ' << Enumeration::Name(activity) << ' ' << Enumeration::Name(phase);
}

}
