#include "server/tables/Team.h"

#include "server/store/Ranking.h"
#include "server/store/Table.h"

namespace tolvex::server {

DESCRIBE(Team) {
    d.Field("Id", &Team::Id)
        .Field("Name", &Team::Name)
        .Field("Tag", &Team::Tag)
        .Field("Flag", &Team::Flag)
        .Field("BadgeIcon", &Team::BadgeIcon)
        .Field("BadgeColor", &Team::BadgeColor)
        .Field("BadgeBackground", &Team::BadgeBackground)
        .Field("About", &Team::About)
        .Field("IsPrivate", &Team::IsPrivate)
        .Field("MinimumGymTier", &Team::MinimumGymTier)
        .Field("MinManagerPoints", &Team::MinManagerPoints)
        .Field("MayCallAgain", &Team::MayCallAgain);
}

const Table& Team::Rows() {
    static const Table table("teams", Description::Of<Team>(),
                             {"Name", "Tag", "IsPrivate", "MinimumGymTier", "MinManagerPoints"});
    return table;
}

void Team::Rank(Database& database, std::int64_t team) {
    auto row = database.Query("SELECT SUM(Trophies) FROM managers WHERE TeamId = ? AND TeamId <> 0", team);
    if (row.Next())
        Ranking::OfTeams(database, HighscoreType::TopTeams).Put(team, static_cast<std::int32_t>(row.Number(0)));
}

}
