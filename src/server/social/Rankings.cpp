/*
 * Answers two requests about leaderboards: a page of fighters, managers or gyms, and the places of
 * the asking manager and their team. For a page, FightersIn or ManagersIn chooses a Ranking by the
 * filters and returns pairs of id and rank, which the first handler turns into entries with names,
 * scores and teams. Ranks begin at 1, and 0 stands for not being ranked. Filters for which the
 * whole list of ids is needed go through PageOf, which cuts the page, while others let the Ranking
 * fetch it. The second handler builds no list and asks for single places.
 */
#include "server/arena/Championship.h"
#include "server/fighters/Roster.h"
#include "server/foundation/GameServer.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Worlds.h"
#include "server/player/Teams.h"
#include "server/store/Ranking.h"
#include "server/tables/Manager.h"
#include "shared/data/Storage.h"
#include "shared/messages/Highscores.h"
#include "shared/messages/Operations.h"
#include "shared/tables/NationalityGSI.h"

#include <algorithm>
#include <optional>

namespace tolvex::server {

namespace {

using Type = HighscoreType;

// An unknown nationality gives region 0 instead of an error.
std::uint8_t RegionOf(const Manager& manager) {
    const auto country = Storage::GetGrid<NationalityGSI>()->Get(manager.NationalityId);
    return country ? country->RegionId : std::uint8_t{0};
}

// The id is a fighter's or a manager's, depending on the list. The order of the fields matters,
// because places are built and taken apart by position.
struct Place {
    std::int64_t who = 0;
    std::int64_t rank = 0;
};

// Numbers the entries one after the other.
std::vector<Place> Places(const std::vector<std::int64_t>& ranked, std::int64_t from) {
    // Here from is the number of entries before the page: with 20, the first entry gets rank 21.
    std::vector<Place> places;
    for (const std::int64_t who : ranked)
        places.push_back({who, ++from});
    return places;
}

// Cuts the end first and then the beginning, so from still counts in the full list. Of 25 ids with
// from 20 and count 10, min(25, 30) keeps all 25, the first 20 go, and ranks 21 to 25 remain. With
// from 40 nothing remains. Without the first minimum, resize would fill the list up with ids of 0.
// The handler makes sure that from isn't negative.
std::vector<Place> PageOf(std::vector<std::int64_t> all, std::int64_t from, std::int64_t count) {
    all.resize(static_cast<std::size_t>(std::min(std::ssize(all), from + count)));
    all.erase(all.begin(), all.begin() + std::min(from, std::ssize(all)));
    return Places(all, from);
}

// The fighters of a weight class, filtered by the country or region of their gyms.
std::vector<Place> FightersIn(Player& player, const GetHighscoresRequest& request, std::int32_t from) {
    Database& rows = player.Tx.GetDatabase();
    const Ranking ranking = Ranking::OfClass(rows, request.WeightClass.value_or(0));
    // No value means that there is no filter, while an empty list means that nobody passes it.
    // Just one filter applies: friends go before country, and country before region.
    std::optional<std::vector<std::int64_t>> part;
    if (request.Friends)
        part = ranking.OfFriends(player.Id());
    else if (request.Nationality)
        part = ranking.OfManagersIn(Ranking::OfCountry(rows, Ranking::Of::Managers, *request.Nationality));
    else if (request.Region)
        part = ranking.OfManagersIn(Ranking::OfRegion(rows, Ranking::Of::Managers, *request.Region));
    if (!request.MyOnly.value_or(false))
        return part ? PageOf(std::move(*part), from, request.TakeCount)
                    : Places(ranking.Page(from, request.TakeCount), from);
    // A player's own fighters aren't paged: all that are ranked in this weight class are returned,
    // with their place in the filtered list if there is a filter. One found at index 4 has rank 5.
    std::vector<Place> own;
    for (const Fighter* fighter : Roster::All(player)) {
        const auto within = part ? std::ranges::find(*part, fighter->Id) : std::vector<std::int64_t>::iterator();
        const std::int64_t rank = !part                   ? ranking.PlaceOf(fighter->Id)
                                  : within == part->end() ? 0
                                                          : within - part->begin() + 1;
        if (rank != 0) own.push_back({fighter->Id, rank});
    }
    // The roster has its own order, so the ranks must be sorted here.
    std::ranges::sort(own, {}, &Place::rank);
    return own;
}

std::vector<Place> ManagersIn(Player& player, const GetHighscoresRequest& request, std::int32_t from) {
    // Unlike with fighters, filters can combine here: the friends are asked of the ranking already
    // chosen by country or region.
    const auto of = request.Type == Type::TopGyms ? Ranking::Of::Gyms : Ranking::Of::Managers;
    Database& rows = player.Tx.GetDatabase();
    const Ranking ranking = request.Nationality ? Ranking::OfCountry(rows, of, *request.Nationality)
                            : request.Region    ? Ranking::OfRegion(rows, of, *request.Region)
                                                : Ranking::Worldwide(rows, of);
    return request.Friends ? PageOf(ranking.OfFriends(player.Id()), from, request.TakeCount)
                           : Places(ranking.Page(from, request.TakeCount), from);
}

// Shows the points for which the fighter is ranked. The flag is that of their gym.
void Show(Database& rows, const Fighter& fighter, TeamHighscoreDTO& entry) {
    // Must run after the general fields are filled in, because it replaces the gym's name and the
    // manager's trophies.
    entry.Name = fighter.FullName();
    entry.Score = Ranking::OfClass(rows, fighter.WeightClass).PointsOf(fighter.Id);
    entry.SumSkills = fighter.MaxSumSkills;
}

}

// Team leaderboards are in Teams.cpp.
static const Handles highscores(Operations::GetHighscoresOp, [](Player& player, const GetHighscoresRequest& request,
                                                                GetHighscoresResponse& response) {
    response.List.Emplace();
    const bool isOfFighters = request.Type == Type::TopFighters;
    // Other types get an answer with an empty list, not a refusal.
    if (!isOfFighters && request.Type != Type::TopManagers && request.Type != Type::TopGyms) return;
    const std::string& world = Worlds::NameOf(player.Server().GetStore(), player.Id());
    const std::int32_t from = std::max(request.SkipIndex, 0);
    for (const auto& [id, rank] :
         isOfFighters ? FightersIn(player, request, from) : ManagersIn(player, request, from)) {
        const Fighter* fighter = isOfFighters ? player.Tx.Read<Fighter>(id) : nullptr;
        const Manager* manager = player.Tx.Read<Manager>(fighter ? fighter->UserId.value_or(0) : id);
        // Skipped entries aren't replaced and the others keep their ranks, so a page can be
        // shorter than requested and have gaps.
        if (!manager || (isOfFighters && (!fighter || !fighter->Info))) continue;
        auto entry = std::make_shared<TeamHighscoreDTO>();
        entry->Id = id;
        entry->ManagerName = manager->ManagerName;
        entry->Name = manager->GymName;
        entry->NatonalityId = manager->NationalityId;
        // A fighter without a championship rank still appears at their place in the list, but the
        // number isn't filled in.
        if (!fighter || Championship::HasRank(player.Tx, *fighter)) entry->Rank = static_cast<std::int32_t>(rank);
        entry->Score = request.Type == Type::TopGyms ? manager->Points : manager->Trophies;
        if (fighter) Show(player.Tx.GetDatabase(), *fighter, *entry);
        Teams::Show(player.Tx, manager->TeamId, *entry);
        entry->World = world;
        response.List.push_back(std::move(entry));
    }
});

static const Handles ranks(Operations::GetHighscoreRanksOp, [](Player& player, const GetHighscoreRanksRequest&,
                                                               GetHighscoreRanksResponse& response) {
    Database& rows = player.Tx.GetDatabase();
    const Manager& self = player.Profile();
    const std::uint8_t region = RegionOf(self);
    // Fills in the manager's place in the world, in their region and in their country. The results
    // go straight into the response through the references, so the order of the arguments must
    // match.
    const auto find = [&](Ranking::Of of, std::int64_t& world, std::int64_t& ofRegion, std::int64_t& local) {
        world = Ranking::Worldwide(rows, of).PlaceOf(self.Id);
        ofRegion = Ranking::OfRegion(rows, of, region).PlaceOf(self.Id);
        local = Ranking::OfCountry(rows, of, self.NationalityId).PlaceOf(self.Id);
    };
    find(Ranking::Of::Gyms, response.TopGymRank, response.TopRegionGymRank, response.TopLocalGymRank);
    find(Ranking::Of::Managers, response.TopManagerRank, response.TopRegionManagerRank, response.TopLocalManagerRank);
    const auto rankOfTeam = [&](HighscoreType by) { return Ranking::OfTeams(rows, by).PlaceOf(self.TeamId); };
    response.TopTeamRank = rankOfTeam(HighscoreType::TopTeams);
    response.TopTeamFightclubRank = rankOfTeam(HighscoreType::TopTeamFightclub);
    response.TopTeamOfficialTournamentRank = rankOfTeam(HighscoreType::TopTeamOfficialTournament);
    response.TopTeamGranChampionRank = rankOfTeam(HighscoreType::TopTeamGranChampion);
    response.TopTeamTeamVsTeamRank = rankOfTeam(HighscoreType::TopTeamVsTeam);
});

}
