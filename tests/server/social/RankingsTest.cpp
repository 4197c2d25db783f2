/*
 * Compares the ranking of fighters that GetHighscoresOp returns with one worked out here from the
 * fighters table. Expected reads the rows in order and keeps those whose manager passes a
 * condition, while Fighters sends the request with the matching filter. The test runs both for the
 * whole world, a region, a country and the player's friends, and checks ids, ranks and scores.
 */
#include "server/tables/Fighter.h"
#include "server/tables/Manager.h"
#include "server/tables/Relation.h"
#include "shared/data/Storage.h"
#include "shared/messages/Fighters.h"
#include "shared/messages/Highscores.h"
#include "shared/messages/Operations.h"
#include "shared/tables/NationalityGSI.h"
#include "support/StoredWorld.h"

#include <algorithm>
#include <set>

namespace tolvex::server {

namespace {

struct RankingsTest : StoredWorld {
    static constexpr std::uint8_t weightClass = 5;
    std::int64_t player = 0;

    RankingsTest() {
        Open();
        player = AddManager("veteran");
    }

    // Takes the request by value and overwrites type, number and weight class, so callers set only
    // the filter. The 99 here is also the length to which the expected list is cut.
    std::vector<Record<TeamHighscoreDTO>> Fighters(GetHighscoresRequest request) {
        request.Type = HighscoreType::TopFighters;
        request.TakeCount = 99;
        request.WeightClass = weightClass;
        return Ask(player, Operations::GetHighscoresOp, request).List;
    }
    // The expected ranking by the fighters' own rows: the best first, and the older one first among equals.
    std::vector<std::int64_t> Expected(const std::function<bool(const Manager&)>& belongs) {
        std::vector<std::int64_t> ids;
        Transact([&](Transaction& tx) {
            // The cast ranks by whole ratings, so 1500.2 and 1500.4 are equal and the lower Id
            // comes first. Rows without a UserId are left out, because the loop reads the manager
            // of each row.
            for (auto rows =
                     tx.GetDatabase().Query("SELECT Id, UserId FROM fighters WHERE Role = 0 AND UserId IS NOT NULL"
                                            " AND WeightClass = ? ORDER BY CAST(Rating AS INTEGER) DESC, Id",
                                            std::int64_t{weightClass});
                 rows.Next();)
                if (belongs(*tx.Read<Manager>(rows.Number(1)))) ids.push_back(rows.Number(0));
        });
        return ids;
    }
    static std::vector<std::int64_t> IdsOf(const std::vector<Record<TeamHighscoreDTO>>& list) {
        std::vector<std::int64_t> ids;
        for (const auto& entry : list)
            ids.push_back(entry->Id);
        return ids;
    }
};

}

TEST_F(RankingsTest, FightersAreRankedWorldwideByRegionByCountryAndAmongFriends) {
    // The player belongs to their own circle of friends, so their fighters are ranked there as
    // well.
    std::set<std::int64_t> friends{player};
    Transact([&](Transaction& tx) {
        for (const Relation* one :
             tx.ReadAll<Relation>("WHERE UserId = ? AND Status = ?", player, FriendStatusType::Accepted))
            friends.insert(one->OtherId);
    });
    // With nobody but the player in the set, the friends case would show nothing about friends.
    ASSERT_GT(friends.size(), 1U);
    const auto regionOf = [](const Manager& manager) {
        return Storage::GetGrid<NationalityGSI>()->Get(manager.NationalityId)->RegionId;
    };
    constexpr std::uint8_t region = 2, country = 30;
    const struct {
        const char* name;
        GetHighscoresRequest request;
        std::function<bool(const Manager&)> belongs;
    } cases[] = {
        {"all", {}, [](const Manager&) { return true; }},
        {"region", {.Region = region}, [&](const Manager& one) { return regionOf(one) == region; }},
        {"country", {.Nationality = country}, [&](const Manager& one) { return one.NationalityId == country; }},
        {"friends", {.Friends = true}, [&](const Manager& one) { return friends.contains(one.Id); }},
    };
    for (const auto& [name, request, belongs] : cases) {
        SCOPED_TRACE(name);
        auto expected = Expected(belongs);
        ASSERT_FALSE(expected.empty());
        const auto list = Fighters(request);
        // The player's own fighters have the same places as in this list.
        auto own = request;
        // With MyOnly the ranks still refer to the whole list. They start at 1, so rank 1 is
        // compared with index 0. A fighter of the player may be placed beyond 99, so this has to
        // happen before the expected list is cut.
        own.MyOnly = true;
        for (const auto& entry : Fighters(own))
            EXPECT_EQ(expected.at(static_cast<std::size_t>(entry->Rank - 1)), entry->Id);
        expected.resize(std::min<std::size_t>(expected.size(), 99));
        EXPECT_EQ(IdsOf(list), expected);
        // The last rank equals the length of the list, so fighters with equal ratings take places
        // of their own.
        EXPECT_EQ(list.back()->Rank, std::ssize(list));
        for (const auto& entry : list)
            EXPECT_EQ(Ask(player, Operations::FighterProfileInfoOp, {.FighterId = entry->Id}).WeightRating,
                      entry->Score);
    }
    // If the player had no fighters in the lists, the loop over their own entries would pass
    // without comparing anything.
    EXPECT_FALSE(Fighters({.MyOnly = true}).empty());
}

}
