/*
 * Answers two questions about the rankings of managers and gyms: a page of a board, and the
 * player's own places. Both build a Ranking for the world, a region or a country; the first asks
 * it for a page of ids and looks up the managers behind them, the second asks it for the place of
 * one id. Nothing is changed here.
 */
#include "server/GameServer.h"
#include "server/Operations.h"
#include "server/operations/Teams.h"
#include "server/operations/Worlds.h"
#include "server/tables/Manager.h"
#include "server/world/Ranking.h"
#include "shared/data/Storage.h"
#include "shared/messages/Highscores.h"
#include "shared/messages/Operations.h"
#include "shared/tables/NationalityGSI.h"

#include <algorithm>
#include <optional>

namespace tolvex::server {

namespace {

// Boards of fighters and teams begin with their features.
std::optional<Ranking::Of> BoardOf(HighscoreType type) {
    // A type without a board gives nullopt, and the handler then answers with an empty list
    // instead of a refusal.
    if (type == HighscoreType::TopManagers) return Ranking::Of::Managers;
    if (type == HighscoreType::TopGyms) return Ranking::Of::Gyms;
    return std::nullopt;
}

// Region 0 stands for a nationality that the table doesn't have.
std::uint8_t RegionOf(const Manager& manager) {
    const auto country = Storage::GetGrid<NationalityGSI>()->Get(manager.NationalityId);
    return country ? country->RegionId : std::uint8_t{0};
}

}

static const Handles highscores(Operations::GetHighscoresOp, [](Player& player, const GetHighscoresRequest& request,
                                                                GetHighscoresResponse& response) {
    response.List.Give();
    const auto of = BoardOf(request.Type);
    if (!of) return;
    Database& rows = player.Work.Rows();
    // A nationality goes before a region when the request has both; with neither, the board is
    // that of the whole world.
    const Ranking ranking = request.Nationality ? Ranking::OfCountry(rows, *of, *request.Nationality)
                            : request.Region    ? Ranking::OfRegion(rows, *of, *request.Region)
                                                : Ranking::Worldwide(rows, *of);
    const std::string& world = Worlds::NameOf(player.Server().GetStore(), player.Id());
    // A negative start counts as 0, so ranks begin at 1 at the earliest.
    const std::int32_t from = std::max(request.SkipIndex, 0);
    std::int32_t rank = from;
    for (const std::int64_t id : ranking.Page(from, request.TakeCount)) {
        // The rank goes up before the manager is looked up, so a missing one leaves a gap and the
        // others keep their true places. From 20 on, the first id has rank 21; if the second is
        // missing, the third still has 23.
        ++rank;
        const Manager* manager = player.Work.See<Manager>(id);
        if (!manager) continue;
        auto entry = std::make_shared<TeamHighscoreDTO>();
        entry->Id = id;
        entry->ManagerName = manager->ManagerName;
        entry->Name = manager->GymName;
        entry->NatonalityId = manager->NationalityId;
        entry->Rank = rank;
        // Gyms are scored by points, managers by trophies.
        entry->Score = of == Ranking::Of::Gyms ? manager->Points : manager->Trophies;
        Teams::Show(player.Work, manager->TeamId, *entry);
        entry->World = world;
        response.List.push_back(std::move(entry));
    }
});

static const Handles ranks(Operations::GetHighscoreRanksOp, [](Player& player, const GetHighscoreRanksRequest&,
                                                               GetHighscoreRanksResponse& response) {
    Database& rows = player.Work.Rows();
    const Manager& self = player.Profile();
    const std::uint8_t region = RegionOf(self);
    // Fills in three places on one board through its references, so that both boards below are
    // asked in the same way.
    const auto find = [&](Ranking::Of of, std::int64_t& world, std::int64_t& ofRegion, std::int64_t& local) {
        world = Ranking::Worldwide(rows, of).PlaceOf(self.Id);
        ofRegion = Ranking::OfRegion(rows, of, region).PlaceOf(self.Id);
        local = Ranking::OfCountry(rows, of, self.NationalityId).PlaceOf(self.Id);
    };
    find(Ranking::Of::Gyms, response.TopGymRank, response.TopRegionGymRank, response.TopLocalGymRank);
    find(Ranking::Of::Managers, response.TopManagerRank, response.TopRegionManagerRank, response.TopLocalManagerRank);
});

}
