/*
 * Checks rules of the arena that need no running server: the neighbours shown around the player's
 * fighter, the title for a change of rank, the end of the last championship season and the count
 * of finished fights. The last two depend on the time, so they freeze the device clock and release
 * it at the end, because the clock is shared with other tests.
 */
#include "base/core/CustomDate.h"
#include "base/core/DeviceClock.h"
#include "client/arena/DivisionNeighbours.h"
#include "client/arena/GrandChampionship.h"
#include "client/arena/LeagueDivisionController.h"
#include "client/arena/views/DivisionRankChange.h"
#include "shared/tables/GameEventGSI.h"
#include "support/GameClient.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

using Kind = FighterInRandomRankList;
using State = FighterDivisionRankState;

FighterRankDivisionData One(std::int32_t points, Kind kind) {
    return {.Points = points, .FighterInRankList = kind};
}

// There is always somebody ahead of the player's fighter.
TEST(DivisionNeighboursTest, TheOwnFighterIsNeverFirst) {
    const auto ranks = DivisionNeighbours::UpdateDivisionRanks(
        {One(139, Kind::RandomFighter), One(145, Kind::OwnedFighter), One(139, Kind::GymFighter)}, 4);
    // The own fighter has the most points, 145 against 139, yet comes second. The gym fighter is
    // put ahead and raised to 145, so the list still looks sorted.
    EXPECT_EQ(ranks[0].FighterInRankList, Kind::GymFighter);
    EXPECT_EQ(ranks[0].Points, 145);
    EXPECT_EQ(ranks[1].FighterInRankList, Kind::OwnedFighter);
    EXPECT_EQ(ranks[1].Rank, 6);
}

TEST(DivisionRankChangeTest, TheTitleDescribesTheRankChange) {
    struct Case {
        std::int32_t from, to;
        bool reachesNext;
        State state;
    };
    // Reaching the next division counts as a promotion only from first place: 1 to 1 is one, but 5
    // to 5 is no change. Going from 1 to 3 without reaching it is still a rise, not a fall.
    for (const Case& one :
         {Case{12, 9, false, State::RankUp}, Case{9, 12, false, State::RankDown}, Case{5, 5, true, State::NoChange},
          Case{1, 1, true, State::RankPromotion}, Case{1, 3, false, State::RankUp}, Case{3, 2, true, State::RankUp}})
        EXPECT_EQ(DivisionRankChange::StateOf(one.from, one.to, one.reachesNext), one.state) << one.from << one.to;
}

// Players who were away during the pause see the champions in the next season.
TEST(GrandChampionshipTest, TheLastSeasonCountsUntilTheNextOneEnds) {
    Process process;
    Storage::LoadStorageData(Files::Read(InBuild("share/data/storage.blob")).value(), 1);
    const auto row = Storage::GetGrid<GameEventGSI>()->First(&GameEventGRSI::Type, GameEventType::ChampionshipDivision);
    const auto minute = TimeSpan::FromMinutes(1);
    const DateTime end = row->GetMostRecentInstanceEnd(DateTime::Utc(2026, 6, 1));
    // One moment lies in the pause just after the season's end, the other a minute into the
    // following season; both must name the same end.
    for (const DateTime now : {end + minute, row->GetNextInstance(end) + minute}) {
        DeviceClock::Freeze(now);
        EXPECT_EQ(GrandChampionship::LastSeasonEnd(), end);
    }
    // The very first season is still running at this moment, so there is no end to return.
    DeviceClock::Freeze(row->StartTime + minute);
    EXPECT_FALSE(GrandChampionship::LastSeasonEnd()) << "no season has ended yet";
    DeviceClock::Release();
}

// The clock alone turns a live fight into a finished one.
TEST(ArenaSeasonGroupTest, CountsFinishedFightsByTheClock) {
    Process process;
    DeviceClock::Freeze(DateTime::Utc(2026, 6, 1, 12));
    const std::int32_t now = CustomDate::ToCustomDate(DateTime::Utc(2026, 6, 1, 12));
    auto record = std::make_shared<FighterSimpleDTO>();
    record->Id = 1;
    record->Info = std::make_shared<FighterInfoDTO>();
    GetArenaSeasonMatchupsResponse response;
    response.Score = {{2, 5}, {1, 5}, {3, 1}};
    response.FighterNames = {{2, "Two"}, {3, "Three"}};
    // The first fight began 30 seconds ago and lasts 120, so it has 90 left. The other begins in
    // 500 seconds and stays unfought throughout.
    response.Dates = {{2, now - 30}, {3, now + 500}};
    response.LastFightDuration = 120;
    const ArenaSeasonGroup group(response, std::make_shared<FighterInfo>(record));
    EXPECT_TRUE(group.IsAnyFightLive());
    EXPECT_EQ(group.GetNumberOfMatchupsFought().Fought, 0);
    EXPECT_TRUE(group.GetRankingDataList().front().IsMyFighter) << "the player leads a tie";
    // 91 seconds is just past the remaining 90.
    DeviceClock::Advance(TimeSpan::FromSeconds(91));
    EXPECT_EQ(group.GetNumberOfMatchupsFought().Fought, 1);
    DeviceClock::Release();
}

}
}
