/*
 * Checks how tournaments are drawn, timed and rewarded. Brackets are turned into one text per
 * round, so a whole draw can be compared at a glance, and single links between brackets are
 * checked by pointer. The numbering and sharing functions work from their arguments alone. Dates
 * come from the calendar week or from event rows, and those tests must load their tables before
 * asking for a start or a stage.
 */
#include "base/core/Errors.h"
#include "shared/rules/TournamentHelper.h"
#include "shared/rules/TournamentRewardHelper.h"
#include "shared/tables/ConfigGSI.h"
#include "shared/tables/GameEventGSI.h"
#include "support/TableTest.h"

#include <gmock/gmock.h>

namespace tolvex {

namespace {

using testing::ElementsAre;
using namespace TournamentHelper;

class TournamentTest : public TableTest {};

// "1-8 4-5 2-7 3-6" and so on, with one text per round.
std::vector<std::string> Rounds(const Brackets& brackets) {
    // Relies on brackets sorted by round, with rounds counted from 1. A bracket of an earlier
    // round after a later one would make resize drop the texts already built.
    std::vector<std::string> rounds;
    for (const auto& bracket : brackets) {
        rounds.resize(static_cast<std::size_t>(bracket->Round));
        std::string& round = rounds.back();
        round += (round.empty() ? "" : " ") + std::to_string(bracket->Red) + "-" + std::to_string(bracket->Blue);
    }
    return rounds;
}

}

TEST_F(TournamentTest, FavouritesMeetLate) {
    // The draw has to stay in a variable, because its brackets refer to each other by plain
    // pointers that are compared below.
    const Brackets eight = GenerateBrackets({1, 2, 3, 4, 5, 6, 7, 8}, 0);
    // Later rounds are filled as if the better seed had won each time, so 1 and 2 can meet only in
    // the final.
    EXPECT_THAT(Rounds(eight), ElementsAre("1-8 4-5 2-7 3-6", "1-4 2-3", "1-2"));
    EXPECT_EQ(eight[6]->Seed, 7);
    // The fourth bracket, 3-6, sends its winner to the blue side of the sixth. The final has no
    // bracket to feed.
    EXPECT_EQ(eight[3]->ChildBracket, eight[5].get());
    EXPECT_EQ(eight[5]->BlueParentBracket, eight[3].get());
    EXPECT_EQ(eight[6]->ChildBracket, nullptr);

    // A draw is filled up to a power of two, and 0 marks an empty place. With six fighters the two
    // best have no opponent in round one.
    EXPECT_THAT(Rounds(GenerateBrackets({1, 2, 3, 4, 5, 6}, 0)), ElementsAre("1-0 4-5 2-0 3-6", "1-4 2-3", "1-2"));
    // The second argument asks for at least eight places, so two fighters still get three rounds
    // and meet in the last.
    EXPECT_THAT(Rounds(GenerateBrackets({1, 2}, 8)), ElementsAre("1-0 0-0 2-0 0-0", "1-0 2-0", "1-2"));
    EXPECT_THAT(Rounds(GenerateBrackets({}, 0)), ElementsAre("0-0"));
}

TEST_F(TournamentTest, NumbersBracketsAcrossRounds) {
    // With eight fighters, round one holds brackets 0 to 3, round two 4 and 5, and round three 6.
    EXPECT_EQ(GetBracketBaseSeedForRoundAndType(1, 8), 0);
    EXPECT_EQ(GetBracketBaseSeedForRoundAndType(2, 8), 4);
    EXPECT_EQ(GetBracketBaseSeedForRoundAndType(3, 8), 6);
    // Two neighbouring brackets lead to the same next one: brackets 0 and 1 to 4, brackets 2 and 3
    // to 5.
    EXPECT_EQ(GetNextBracketSeedForRoundAndType(1, 1, 8), 4);
    EXPECT_EQ(GetNextBracketSeedForRoundAndType(1, 2, 8), 5);
    EXPECT_EQ(GetNextBracketSeedForRoundAndType(2, 5, 8), 6);

    EXPECT_EQ(GetTotalTournamentStagesForParticipants(16), 4);
    // Stages are counted as long as the number halves evenly: 12, 6, 3 gives two. An odd number
    // gives none, and neither does 0, which could otherwise be halved for ever.
    EXPECT_EQ(GetTotalTournamentStagesForParticipants(12), 2);
    EXPECT_EQ(GetTotalTournamentStagesForParticipants(7), 0);
    EXPECT_EQ(GetTotalTournamentStagesForParticipants(0), 0);
    // Stage 4 is the final of 16 fighters and has three rounds; the stage before has one.
    EXPECT_EQ(GetFightingRoundsPerBracketByTournamentStageAndType(4, 16), 3);
    EXPECT_EQ(GetFightingRoundsPerBracketByTournamentStageAndType(3, 16), 1);
    EXPECT_EQ(GetParticipantCount(4), 16);
    // 31 fighters fill only the 16 places of four stages, since the count rounds down.
    EXPECT_EQ(GetStageCount(31), 4);
}

TEST_F(TournamentTest, PrizesAreShared) {
    const auto share = GetSingularPlacementRewardAllocationPercentage;
    EXPECT_EQ(share(TournamentTierType::Small, 1), 0.52);
    EXPECT_EQ(share(TournamentTierType::Big, 1), 0.45);
    EXPECT_EQ(share(TournamentTierType::Small, 4), 0.065);
    EXPECT_EQ(share(TournamentTierType::Grand, 17), 0.0044);
    // Small tournaments pay nothing defined beyond place 16 and grand ones beyond 32, so the next
    // place is an error and not a share of zero.
    EXPECT_THROW(share(TournamentTierType::Small, 17), Error);
    EXPECT_THROW(share(TournamentTierType::Grand, 33), Error);

    Add<FightClubRewardsGSI>("key | FighterLevel | Position | Rewards", "1 | 5 | 6 | 1000_1", "2 | 5 | 6 | 1000_2");
    Add<OfficialTournamentRewardsGSI>("key | FighterLevel | Position | Rewards", "1 | 5 | 1 | 1000_3");
    Add<TeamVsTeamChampionshipRewardGSI>("key | Position | Rewards", "1 | 2 | 1000_4");
    Load();
    using TournamentRewardHelper::GetRewards;
    // Losing in stage 1 of 5 means position 6. Two rows match, and the later one wins.
    EXPECT_EQ(GetRewards(*Grid<FightClubRewardsGSI>(), 5, 1, 5, false)->Rewards, Items("1000_2"));
    // A fight club level without a row gives an object with empty rewards, whereas an official
    // tournament without a matching row gives a null pointer.
    EXPECT_TRUE(GetRewards(*Grid<FightClubRewardsGSI>(), 6, 1, 5, false)->Rewards.empty());
    // The last argument marks the winner, who gets position 1.
    EXPECT_EQ(GetRewards(*Grid<OfficialTournamentRewardsGSI>(), 5, 1, 5, true)->Rewards, Items("1000_3"));
    EXPECT_EQ(GetRewards(*Grid<OfficialTournamentRewardsGSI>(), 5, 1, 5, false), nullptr);
    // Losing in stage 5 of 5, the final, means position 2. This table has no fighter levels, hence
    // one argument less.
    EXPECT_EQ(GetRewards(*Grid<TeamVsTeamChampionshipRewardGSI>(), 5, 5, false)->Rewards, Items("1000_4"));
}

TEST_F(TournamentTest, OfficialTournamentsBeginOnMonday) {
    Add<ConfigGSI>("key | Value", "official_tournament_stage_starttime_offset | 24");
    Load();
    const DateTime monday = DateTime::Utc(2024, 5, 13);
    // Sunday evening still belongs to the tournament of the Monday before; the next one starts
    // exactly at midnight.
    EXPECT_EQ(GetCurrentOfficialTournamentStart(DateTime::Utc(2024, 5, 19, 23, 59)), monday);
    EXPECT_EQ(GetCurrentOfficialTournamentStart(DateTime::Utc(2024, 5, 20)), DateTime::Utc(2024, 5, 20));
    const DateTime now = monday + TimeSpan::FromHours(30);
    // 30 hours after the start lie in the second stage of 24 hours, which is number 1. Its fights
    // begin halfway through, at hour 36.
    EXPECT_EQ(GetCurrentOfficialTournamentStage(now), 1);
    EXPECT_EQ(GetOfficialTournamentStageStart(now, 1), monday + TimeSpan::FromHours(24));
    EXPECT_EQ(GetOfficialTournamentFightStart(now, 1), monday + TimeSpan::FromHours(36));
    EXPECT_EQ(GetOfficialTournamentStageDurationSeconds(), 86'400);
}

TEST_F(TournamentTest, UsesEventDatesForOtherTournaments) {
    Load();
    const DateTime now = DateTime::Utc(2024, 5, 10, 12);
    // No event row exists yet, and without one an amateur tournament has no start.
    EXPECT_THROW(GetCurrentAmateurTournamentStart(now), Error);

    Add<ConfigGSI>("key | Value", "use_official_tournament_test_times | 1");
    Add<GameEventGSI>("key | Type | StartTime | EndTime | Duration | IsRepeating",
                      "1 | AmateurTournament | 2024-05-01 | 2025-05-01 | 7d | true",
                      "2 | OfficialTournament | 2024-05-10 | 2025-05-01 | 7h | true");
    Load();
    // Repeating every 7 days from May 1, the current run began on May 8. Noon on May 10 is 60
    // hours later, in stage 2 of one day each, and is also the middle of that stage.
    EXPECT_EQ(GetCurrentAmateurTournamentStart(now), DateTime::Utc(2024, 5, 8));
    EXPECT_EQ(GetCurrentAmateurTournamentStage(now), 2);
    EXPECT_EQ(GetAmateurTournamentFightStart(now, 2), now);
    // The test setting replaces the Monday rule with the event row. Periods of 7 hours begin at
    // 00:00 and 07:00, and with stages of one hour noon is in stage 5.
    EXPECT_EQ(GetCurrentOfficialTournamentStart(now), DateTime::Utc(2024, 5, 10, 7));
    EXPECT_EQ(GetCurrentOfficialTournamentStage(now), 5);
}

}
