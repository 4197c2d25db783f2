/*
 * Describes teams and calculates their place in the ranking, which `RankManager` requests after a
 * member's row is written.
 */
#include "server/tables/Team.h"

#include "server/store/Ranking.h"
#include "server/store/Table.h"

namespace tolvex::server {

DESCRIBE(Team) {
    FIELDS(Id, Name, Tag, Flag, BadgeIcon, BadgeColor, BadgeBackground, About, IsPrivate, MinimumGymTier,
           MinManagerPoints, MayCallAgain);
}

const Table& Team::Rows() {
    static const Table table("teams", Description::Of<Team>(),
                             {"Name", "Tag", "IsPrivate", "MinimumGymTier", "MinManagerPoints"});
    return table;
}

void Team::Rank(Database& database, std::int64_t team) {
    // Members with 120 and 80 trophies give 200. The second condition keeps managers without a
    // team, whose `TeamId` is 0, out of any sum.
    auto row = database.Query("SELECT SUM(Trophies) FROM managers WHERE TeamId = ? AND TeamId <> 0", team);
    if (row.Next())
        Ranking::OfTeams(database, HighscoreType::TopTeams).Put(team, static_cast<std::int32_t>(row.Number(0)));
}

}
