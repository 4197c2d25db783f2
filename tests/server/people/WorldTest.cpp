/*
 * Runs real servers on temporary folders and checks that the world stays the same however it is
 * reached: in one leap or day by day, freshly generated or read again. The clock is frozen, and
 * time passes by changing the stored clock between two openings of the same folder. The last test
 * needs no server and compares Ranking with a plain sorted list.
 */
#include "base/core/DeviceClock.h"
#include "base/core/Files.h"
#include "base/core/Process.h"
#include "base/core/RandomGenerator.h"
#include "base/core/Seconds.h"
#include "server/foundation/GameServer.h"
#include "server/foundation/Transaction.h"
#include "server/people/Opponents.h"
#include "server/store/Ranking.h"
#include "server/tables/Fighter.h"
#include "server/tables/Manager.h"
#include "shared/data/Storage.h"
#include "shared/tables/CharactersGSI.h"
#include "support/Folders.h"
#include "support/TempFolder.h"

#include <gtest/gtest.h>

namespace tolvex::server {

namespace {

struct WorldTest : testing::Test {
    Process process;
    TempFolder folder;

    // The clock stands still before any server opens, so servers opened one after another in a
    // test agree on the time. It is shared by the whole process and must be released again for
    // other tests.
    WorldTest() { DeviceClock::Freeze(DateTime::Utc(2026, 6, 1, 12)); }
    ~WorldTest() override { DeviceClock::Release(); }

    std::unique_ptr<GameServer> Open(const std::string& name) const {
        auto server = std::make_unique<GameServer>(
            GameServer::Options{.port = 0, .dataFolder = folder / name, .shareFolder = InBuild("share")});
        // CatchUp works in portions and returns true when nothing is left, so the server is handed
        // out only when its world is up to date.
        while (!server->CatchUp(std::chrono::minutes(1))) {
        }
        return server;
    }
    // Reopens the server after some days offline; it catches up when it starts.
    std::unique_ptr<GameServer> OpenAfter(const std::string& name, int days) const {
        Database(folder / name / "server.db").Run("UPDATE clock SET Ahead = ?", days * day * TimeSpan::TicksPerSecond);
        return Open(name);
    }
    // Only the first column is read, which is why the queries join their columns into one text.
    static std::string Tell(GameServer& server, const std::string& query) {
        std::string told;
        for (auto rows = server.GetStore().GetDatabase().Query(query); rows.Next();)
            told += rows.Text(0) + "\n";
        return told;
    }
};

}

TEST_F(WorldTest, TenDaysAtOnceEqualTenSingleDays) {
    const std::string managers = "SELECT Id || ' ' || Trophies || ' ' || Rest FROM managers";
    const std::string fighters = "SELECT Id || ' ' || SumSkills || ' ' || Rating FROM fighters";
    // The server lives only until the end of this statement, so its files are closed before the
    // folder is copied. Both copies therefore start from the same state.
    const std::string before = Tell(*Open("at once"), managers);
    std::filesystem::copy(folder / "at once", folder / "one by one");

    const auto atOnce = OpenAfter("at once", 10);
    // Without this check the test would also pass if nothing happened in ten days. Comparing
    // inside EXPECT_TRUE keeps whole tables out of the failure message.
    EXPECT_TRUE(Tell(*atOnce, managers) != before);
    std::string last;
    // Each server is closed at the end of its round, before the next one changes the clock in the
    // same file. The running total makes every round one day longer than the last.
    for (int days = 1; days <= 10; ++days) {
        const auto server = OpenAfter("one by one", days);
        if (days < 10) continue;
        EXPECT_TRUE(Tell(*server, managers) == Tell(*atOnce, managers));
        EXPECT_TRUE(Tell(*server, fighters) == Tell(*atOnce, fighters));
    }
}

TEST_F(WorldTest, AFighterIsAlwaysTheSamePerson) {
    const auto server = Open("world");
    std::string name;
    int fights = 0;
    const auto count = [](const Fighter& fighter) {
        const FightCounts counts = fighter.GetWDLCount();
        return counts.Wins + counts.Losses;
    };
    // The first transaction notes who the fighter is and changes them; the second must meet the
    // same person again. Name and count are copied out, as they are needed after the first
    // transaction has ended.
    constexpr std::int64_t somebody = 1'000'100;
    server->Transact(INT32_MAX, [&](Transaction& tx) {
        Fighter& fighter = *tx.Change<Fighter>(somebody);
        name = fighter.Info->LastName;
        fights = count(fighter);
        EXPECT_GT(fighter.SumSkills, 0);
        EXPECT_GT(fighter.MaxHealth, 0);
        ++fighter.MaxEnergy; // as a fight may do
    });
    server->Transact(INT32_MAX, [&](Transaction& tx) {
        const Fighter& fighter = *tx.Read<Fighter>(somebody);
        EXPECT_EQ(fighter.Info->LastName, name);
        EXPECT_EQ(count(fighter), fights);
    });
}

TEST_F(WorldTest, OpponentsExistWithoutARow) {
    const auto server = Open("world");
    server->Transact(INT32_MAX, [&](Transaction& tx) {
        for (const auto& [key, character] : Storage::GetGrid<CharactersGSI>()->Values())
            if (character->FighterId != 0) {
                const Fighter* fighter = tx.Read<Fighter>(character->FighterId);
                ASSERT_TRUE(fighter) << character->LocKey;
                EXPECT_EQ(fighter->Info->Gender == 2, character->Gender == "Female") << character->LocKey;
            }
        // Ids beyond the known opponents yield null instead of an invented fighter: one past the
        // last stage, and class 9 where classes end at 8.
        EXPECT_FALSE(tx.Read<Fighter>(900'000));
        EXPECT_FALSE(tx.Read<Fighter>(Opponents::OnLadder(3, Opponents::stages + 1)));
        EXPECT_FALSE(tx.Read<Fighter>(Opponents::OnLadder(9, 1)));
        for (std::uint8_t weightClass = 1; weightClass <= 8; ++weightClass) {
            EXPECT_TRUE(tx.Read<Fighter>(Opponents::Boss(weightClass, 20)));
            // Bosses are stronger; the other opponents get harder with every stage.
            std::int32_t last = -1;
            for (int stage = 1; stage <= Opponents::stages; ++stage) {
                const Fighter* fighter = tx.Read<Fighter>(Opponents::OnLadder(weightClass, stage));
                ASSERT_TRUE(fighter);
                // Every tenth stage must exist but is left out of the comparison, so stage 11 is
                // measured against stage 9.
                if (stage % 10 == 0) continue;
                EXPECT_GE(fighter->SumSkills, last) << stage;
                last = fighter->SumSkills;
            }
        }
    });
}

TEST_F(WorldTest, RankingsAgreeWithASortedList) {
    Store store(folder / "store.db");
    Ranking ranking = Ranking::Worldwide(store.GetDatabase(), Ranking::Of::Gyms);
    std::map<std::int64_t, std::int32_t> points;
    RandomGenerator random(7);
    // With 400 ids and 3000 changes, entries are often replaced, and some are removed that aren't
    // there. The upper limit for points varies from 2 to about a million, so there are many ties
    // at the bottom as well as large gaps.
    for (int change = 0; change < 3000; ++change) {
        const std::int64_t who = random.Between(1, 400);
        if (random.Below(10) == 0) {
            ranking.Remove(who);
            points.erase(who);
        } else
            ranking.Put(who, points[who] = random.Below(1 << random.Between(1, 20)));
    }
    std::vector<std::int64_t> sorted;
    for (const auto& [who, has] : points)
        sorted.push_back(who);
    // The list starts in order of id and the sort is stable, so among equal points the smaller id
    // comes first: of 3 and 8 with 50 points each, 3 leads. The ranking must break ties the same
    // way.
    std::ranges::stable_sort(sorted, std::greater(), [&](std::int64_t who) { return points[who]; });

    // At most 400 ids exist, so a page of 1000 holds the whole ranking.
    EXPECT_EQ(ranking.Page(0, 1000), sorted);
    EXPECT_EQ(ranking.Page(37, 20), std::vector(sorted.begin() + 37, sorted.begin() + 57));
    EXPECT_TRUE(ranking.Page(std::ssize(sorted), 20).empty());
    for (std::size_t place = 0; place < sorted.size(); ++place)
        EXPECT_EQ(ranking.PlaceOf(sorted[place]), static_cast<std::int64_t>(place) + 1);
    // Places count from 1; 0 means that the id isn't ranked, and 1000 was never put in.
    EXPECT_EQ(ranking.PlaceOf(1000), 0);
}

}
