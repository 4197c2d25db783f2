/*
 * Checks the small calculations that message classes do on their own data: counts of wins, winners
 * of fights, the order of tournament fights and the check of a join request. The tests fill the
 * messages directly, without any transport. Many cases concern absent data, such as fighters
 * without records or rounds that don't exist, where the methods answer with zero, false or null
 * and don't throw.
 */
#include "shared/messages/FighterRecords.h"
#include "shared/messages/Fighters.h"
#include "shared/messages/Fights.h"
#include "shared/messages/Tournaments.h"

#include "base/core/Errors.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

using StatisticKind = FightResultStatisticTypesEnum;

// The fighter id is fixed, as the tests tell statistics apart by kind and type.
Record<FighterResultStatisticDTO> Statistic(StatisticKind kind, std::uint8_t type, std::int32_t value) {
    return std::make_shared<FighterResultStatisticDTO>(
        FighterResultStatisticDTO{.FighterId = 1, .ResultType = kind, .Type = type, .Value = value});
}

// Puts the statistics into a single record. A default fighter has none, which is a separate case
// below.
FighterSimpleDTO FighterWith(std::vector<Record<FighterResultStatisticDTO>> statistics) {
    FighterSimpleDTO fighter;
    auto record = std::make_shared<FighterStatisticsSimpleDTO>();
    record->FightResultStatistics = std::move(statistics);
    fighter.Records = {record};
    return fighter;
}

TEST(FighterSimpleDTO, CountsItsFights) {
    auto fighter = FighterWith({Statistic(StatisticKind::KO, 0, 2), Statistic(StatisticKind::KO, 1, 5),
                                Statistic(StatisticKind::Points, 0, 1), Statistic(StatisticKind::Win, 0, 1),
                                Statistic(StatisticKind::Lose, 0, 2)});
    // Knockouts of both types count here, 2 + 5 = 7 of the 8, whereas KoTkoWins takes only type 0.
    EXPECT_EQ(fighter.GetWinsCount(), 8);
    EXPECT_EQ(fighter.KoTkoWins(), 2); // only the first type counts
    EXPECT_EQ(fighter.PointsWins(), 1);
    EXPECT_EQ(fighter.SubmissionWins(), 0);
    // The percentage uses the totals of wins, draws and losses and not the count above: 1 / (1 +
    // 2), rounded to four digits. It is a fraction of 1.
    EXPECT_EQ(fighter.GetWinsPercentage(), 0.3333F);

    // An update replaces the value of the same kind and type, so the 2 losses become 0. The draws
    // are appended as a new entry, and the share is then 1 / (1 + 3 + 0) = 0.25.
    fighter.UpdateResultStatistics(Statistic(StatisticKind::Lose, 0, 0)); // already exists
    fighter.UpdateResultStatistics(Statistic(StatisticKind::Draw, 0, 3)); // new
    EXPECT_EQ(fighter.GetWDLCount().Losses, 0);
    EXPECT_EQ(fighter.GetWinsPercentage(), 0.25F);
}

// Without a record there is no place for the update, and it is dropped silently. The percentage
// must also cope with zero fights, where a plain division would fail.
TEST(FighterSimpleDTO, HasNoFightsWithoutRecords) {
    FighterSimpleDTO fighter;
    fighter.UpdateResultStatistics(Statistic(StatisticKind::Win, 0, 3));
    EXPECT_EQ(fighter.GetWDLCount().Wins, 0);
    EXPECT_EQ(fighter.GetWinsPercentage(), 0);
}

TEST(FightDTO, KnowsItsWinnerAndItsRounds) {
    FightDTO fight;
    fight.RedId = 1;
    fight.BlueId = 2;
    fight.WinTypeId = FightResultTypesEnum::KO;
    fight.FightResult = FightResult::BlueWinner;
    fight.Rounds = {std::make_shared<FightRoundDTO>(FightRoundDTO{.Number = 1})};
    EXPECT_FALSE(fight.IsFighterWinner(1));
    EXPECT_TRUE(fight.IsFighterWinner(2));
    // A draw as the type of win outweighs the fight result, which still names blue.
    fight.WinTypeId = FightResultTypesEnum::Draw;
    EXPECT_FALSE(fight.IsFighterWinner(2));

    // The argument is an index from 0, while the round's own number starts at 1. An index outside
    // the list, even a negative one, gives null.
    EXPECT_EQ(fight.GetRound(0)->Number, 1);
    EXPECT_EQ(fight.GetRound(1), nullptr);
    EXPECT_EQ(fight.GetRound(-1), nullptr);
    EXPECT_EQ(fight.GetRound(0)->GetStep(0), nullptr);
}

// The answer is 1 for a win and 2 for a loss. A tie gives 0, and so does an owner who took no
// part, so 0 alone doesn't tell these two apart.
TEST(FightHistoryDTO, ReportsTheResultForTheOwner) {
    FightHistoryDTO fight;
    fight.RedId = 1;
    fight.BlueId = 2;
    fight.FightResult = FightResult::RedWinner;
    EXPECT_EQ(fight.OwnerWon(1), 1);
    EXPECT_EQ(fight.OwnerWon(2), 2);
    EXPECT_EQ(fight.OwnerWon(3), 0);
    fight.FightResult = FightResult::Tie;
    EXPECT_EQ(fight.OwnerWon(1), 0);
}

// The dates run against the order of the list: sorted by date, the ids are 2, 3, 1.
TEST(TournamentBracketDTO, ListsFightsChronologically) {
    const auto fight = [](std::int64_t id, std::int32_t date, FightResult result) -> Record<FightSimpleDTO> {
        return std::make_shared<FightSimpleDTO>(FightSimpleDTO{.Date = date, .Id = id, .FightResult = result});
    };
    TournamentBracketDTO bracket;
    EXPECT_EQ(bracket.GetLatestFightID(), 0);
    bracket.Rounds = {fight(1, 300, FightResult::RedWinner), fight(2, 100, FightResult::Tie),
                      fight(3, 200, FightResult::BlueWinner)};
    // The latest fight isn't the one with the latest date, which is fight 1 at 300, but the last
    // in the list, which also has the highest id. A bracket without fights gives 0.
    EXPECT_EQ(bracket.GetLatestFightID(), 3);
    const auto all = bracket.GetFights(true);
    ASSERT_EQ(all.size(), 3U);
    EXPECT_EQ(all[0]->Id, 2);
    EXPECT_EQ(all[2]->Id, 1);
    // Passing false leaves out the tie, so fight 3 becomes the first.
    EXPECT_EQ(bracket.GetFights(false).front()->Id, 3);
}

// A fight is current if its date equals NextRound. Once NextRound moves from 100 to 160, the drawn
// fight no longer matches and the answer is 0 until the repeat is added.
TEST(TournamentBracketDTO, HasNoCurrentFightBetweenADrawAndItsRepeat) {
    TournamentBracketDTO bracket{.NextRound = 100};
    const auto fight = [&](std::int64_t id, std::int32_t date) {
        bracket.Rounds.push_back(std::make_shared<FightSimpleDTO>(FightSimpleDTO{.Date = date, .Id = id}));
    };
    fight(1, 100);
    EXPECT_EQ(bracket.GetCurrentFightID(), 1);
    bracket.NextRound = 160;
    EXPECT_EQ(bracket.GetCurrentFightID(), 0);
    fight(2, 160);
    EXPECT_EQ(bracket.GetCurrentFightID(), 2);
}

// Nobody has lost while the winner is unset. Afterwards only the other participant has, and not a
// user who is missing from the bracket.
TEST(TournamentBracketDTO, KnowsWhoLost) {
    TournamentBracketDTO bracket;
    bracket.FirstManagerId = 1;
    bracket.SecondManagerId = 2;
    EXPECT_FALSE(bracket.UserLost(1));
    bracket.WinnerManagerId = 2;
    EXPECT_TRUE(bracket.UserLost(1));
    EXPECT_FALSE(bracket.UserLost(2));
    EXPECT_FALSE(bracket.UserLost(3));
}

// An empty list is refused when the request is made, before anything could be sent. The order of
// the ids is kept.
TEST(JoinTournamentRequest, NeedsAFighter) {
    EXPECT_THROW(JoinTournamentRequest::For({}, FightCategory::FightClub, TournamentTierType::Big, false),
                 ArgumentError);
    const auto request = JoinTournamentRequest::For({7, 3}, FightCategory::FightClub, TournamentTierType::Big, false);
    EXPECT_EQ(request.FighterIds, (std::vector<std::int64_t>{7, 3}));
    EXPECT_EQ(request.IsFromGameEvent, false); // present although false
}

}
}
