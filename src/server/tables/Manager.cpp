/*
 * Describes managers and updates their rankings through the table's `written` callback. One write
 * can touch the worldwide, country and region rankings for both gyms and managers, and then the
 * team's ranking.
 */
#include "server/tables/Manager.h"

#include "server/store/Ranking.h"
#include "server/store/Table.h"
#include "server/tables/Team.h"
#include "shared/data/Storage.h"
#include "shared/tables/NationalityGSI.h"

namespace tolvex::server {

DESCRIBE(Manager) {
    FIELDS(Id, Created, ManagerName, GymName, NationalityId, AvatarId, Gym, Points, Trophies, TeamId, LastSeen,
           ShowVipStatus, FightersArePrivate, IsMadeUp, Seed, GrownUntil);
}

namespace {

// Managers without a gym aren't ranked.
void RankManager(Database& database, const void* row) {
    const auto& manager = *static_cast<const Manager*>(row);
    // Null if the nationality isn't in the table; the region rankings are then skipped.
    const auto country = Storage::GetGrid<NationalityGSI>()->Get(manager.NationalityId);
    const auto put = [&](Ranking ranking, std::int32_t points) {
        if (manager.Gym != 0)
            ranking.Put(manager.Id, points);
        else
            ranking.Remove(manager.Id);
    };
    for (const auto of : {Ranking::Of::Gyms, Ranking::Of::Managers}) {
        // Gyms are ranked by prestige and managers by trophies, so a manager with a gym and a
        // known region gets six places.
        const std::int32_t points = of == Ranking::Of::Gyms ? manager.Points : manager.Trophies;
        put(Ranking::Worldwide(database, of), points);
        put(Ranking::OfCountry(database, of, manager.NationalityId), points);
        if (country) put(Ranking::OfRegion(database, of, country->RegionId), points);
    }
    // The team's total is summed from the stored rows, so this manager's new trophies must already
    // be written.
    if (manager.TeamId != 0) Team::Rank(database, manager.TeamId);
}

}

const Table& Manager::Rows() {
    static const Table table(
        "managers", Description::Of<Manager>(),
        {"Created", "ManagerName", "GymName", "Points", "Trophies", "TeamId", "LastSeen", "IsMadeUp"},
        {.written = &RankManager});
    return table;
}

}
