// Leaderboards of game events: managers, teams or fighters.
#include "server/arena/Championship.h"
#include "server/events/EventScores.h"
#include "server/events/GameEvents.h"
#include "server/foundation/GameServer.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Transaction.h"
#include "server/foundation/Worlds.h"
#include "server/gladiator/Gladiators.h"
#include "server/player/Teams.h"
#include "server/seasons/Matchups.h"
#include "server/seasons/Standings.h"
#include "server/tables/Manager.h"
#include "shared/messages/FighterRecords.h"
#include "shared/messages/GameEvents.h"
#include "shared/messages/Highscores.h"
#include "shared/messages/Operations.h"

#include <algorithm>
#include <map>

namespace tolvex::server {

namespace {

// The longest list that the client shows. Players further down see themselves below it.
constexpr std::int64_t longest = 100;

// The score is cut to a whole number, not rounded: 12.7 is shown as 12. ListManagers uses the
// entry as it is, while ListFighter replaces the manager's id and name in it.
std::shared_ptr<HighscoreDTO> EntryOf(Player& player, const Manager& manager, std::int64_t rank, double score) {
    auto entry = std::make_shared<HighscoreDTO>();
    entry->Id = manager.Id;
    entry->ManagerName = manager.ManagerName;
    entry->Name = manager.GymName;
    entry->NatonalityId = manager.NationalityId;
    entry->Rank = static_cast<std::int32_t>(rank);
    entry->Score = static_cast<std::int32_t>(score);
    Teams::Show(player.Tx, manager.TeamId, *entry);
    return entry;
}

// Adds nothing when the manager has no row. The caller's rank is used up all the same, so the list
// can have a gap but no shifted places.
void ListFighter(Player& player, const Fighter& fighter, std::int32_t skills, std::int64_t rank, double score,
                 GetGameEventToplistResponse& response) {
    // A fighter without a current manager is shown under the former one.
    const Manager* manager = player.Tx.Read<Manager>(fighter.UserId.value_or(fighter.FormerUserId));
    if (!manager) return;
    auto entry = EntryOf(player, *manager, rank, score);
    // EntryOf has filled these with the manager's id and gym. The row stands for a fighter, so
    // both are replaced, and ManagerName still tells whose fighter it is.
    entry->Id = fighter.Id;
    entry->Name = fighter.FullName();
    entry->SumSkills = skills;
    response.List.push_back(std::move(entry));
}

// Lists the best gladiators, then the player's own one if it is further down.
void ListGladiators(Player& player, const EventInstance& season, GetGameEventToplistResponse& response) {
    Transaction& tx = player.Tx;
    // The parameter rank doubles as the counter. It moves on even when a fighter can't be read, so
    // those after it keep their true rank.
    const auto add = [&](std::int64_t rank, std::int64_t count) {
        for (const std::int64_t id : Gladiators::Ranked(tx, rank, count)) {
            if (const Fighter* gladiator = tx.Read<Fighter>(id))
                ListFighter(player, *gladiator, 0, rank, Gladiators::RatingOf(tx, id), response);
            ++rank;
        }
    };
    add(1, longest);
    const std::int32_t own = Gladiators::RankOf(player);
    // The season in the player's state must be the one shown, or the rank would say nothing about
    // this event. The unranked value has to be ruled out before the rank is compared with the
    // limit.
    const bool tookPart = player.Get<GladiatorState>().Season == season.Id && own != Gladiators::unranked;
    // Rank 100 is already in the first list, so a second call would show it twice. Rank 101 is
    // added by asking for a single place from there.
    if (tookPart && own > longest) add(own, 1);
}

// Each weight class has its own leaderboard: shows the one of the player's best fighter.
void ListChampions(Player& player, GetGameEventToplistResponse& response) {
    const auto add = [&](const Fighter& fighter, std::int32_t rank) {
        ListFighter(player, fighter, fighter.MaxSumSkills, rank, fighter.Rating, response);
    };
    // After the loop this is the number of leaders listed, which the check for the player's own
    // fighter needs.
    std::int32_t rank = 0;
    for (const Fighter* fighter : Championship::Leaders(player.Tx, Championship::ClassOf(player), longest))
        add(*fighter, ++rank);
    const Fighter* own = Championship::BestOf(player);
    const std::int32_t place = own ? Championship::PlaceOf(player.Tx, *own) : 0;
    // A place within the list is there already: with 100 leaders, place 7 adds nothing and place
    // 140 adds a row. Without a fighter the place is 0, which never passes, so the null pointer is
    // not read.
    if (place > rank) add(*own, place);
}

// The team-versus-team season has its own standings.
bool IsSeason(const EventInstance& event) {
    return EventTypeOf(event) == GameEventType::TeamVsTeam;
}

// Ranks follow the order of the scores, one per team. Teams with equal scores get different ranks
// here, unlike the managers in ListManagers.
void ListTeams(Player& player, const EventInstance& event, GetGameEventToplistResponse& response) {
    const std::int64_t own = player.Tx.Read<Manager>(player.Id())->TeamId;
    std::int32_t rank = 0;
    const auto teams =
        IsSeason(event) ? Standings::Ranked(player.Tx, event.Id) : EventScores::ScoresOfTeams(player.Tx, event);
    // The rank goes up before the test, for hidden teams too. So the player's own team in 250th
    // place is still reached, and shown with rank 250. A team for which ShowInList gives no entry
    // also uses up its rank.
    for (const auto& [id, score] : teams)
        if (++rank <= longest || id == own)
            if (auto entry = Teams::ShowInList(player, id, rank, static_cast<std::int32_t>(score)))
                response.TeamsList.push_back(std::move(entry));
}

// Shows the leaderboard that the player is on, with shared places for equal scores.
void ListManagers(Player& player, const EventInstance& event, GetGameEventToplistResponse& response) {
    const auto add = [&](const EventParticipant& part, std::int32_t rank) {
        if (const Manager* manager = player.Tx.Read<Manager>(part.UserId))
            response.List.push_back(EntryOf(player, *manager, rank, part.Score));
    };
    // Find is used instead of PartOf because looking at the list must not enter the player in the
    // event.
    const EventParticipant* own = EventScores::Find(player.Tx, event.Id, player.Id());
    // A player without an entry sees the first board, number 0, of the partition that they would
    // belong to.
    const std::string partition = own ? own->Partition : EventScore::Of(player, event).partition;
    std::int32_t count = 0, place = 0;
    double scoreAbove = 0;
    // True from the start if there is no row to add at the end: the player has no entry or no
    // points. This also keeps the last line from reading a null entry.
    bool isListed = !own || own->Score <= 0;
    for (const EventParticipant* part : player.Tx.ReadAll<EventParticipant>(
             "WHERE InstanceId = ? AND Partition = ? AND Board = ? AND Score > 0 ORDER BY Score DESC, Id LIMIT ?",
             event.Id, partition, std::int64_t{own ? own->Board : 0}, longest)) {
        ++count;
        // A new place begins only where the score differs from the row above: scores 50, 40, 40,
        // 30 get places 1, 2, 2, 4. The query leaves out scores of 0, so the first row always
        // differs from the starting value and gets place 1.
        if (part->Score != std::exchange(scoreAbove, part->Score)) place = count;
        isListed |= part->UserId == player.Id();
        add(*part, place);
    }
    // The player has points but is below the rows that were read, so the place has to be worked
    // out separately.
    if (!isListed) add(*own, EventScores::PlaceOf(player.Tx, *own));
}

// The points that each member has earned for the team.
void ListMembers(Player& player, const GetGameEventTeamContributionsRequest& request,
                 GetGameEventTeamContributionsResponse& response) {
    Transaction& tx = player.Tx;
    // Made before the early return, so that an unknown event or a player without a team gives an
    // empty list.
    response.Contributions.Emplace();
    const EventInstance* event = tx.Read<EventInstance>(request.InstanceId);
    const std::int64_t team = player.Profile().TeamId;
    if (!event || team == 0) return;
    std::map<std::int64_t, double> points;
    // Both ways fill the same map from manager to points. In the season they come from the
    // matchups, in other events from the entries, whose Board holds the team's id.
    if (IsSeason(*event))
        for (const auto& [manager, won] : Matchups::PointsByManager(tx, event->Id, team))
            points[manager] = won;
    else
        for (const EventParticipant* part : tx.ReadAll<EventParticipant>(
                 "WHERE InstanceId = ? AND Partition = '' AND Board = ? AND Score > 0", event->Id, team))
            points[part->UserId] = part->Score;
    const std::string world = Worlds::NameOf(player.Server().GetStore(), player.Id()); // the same for the whole team
    // Goes through the present members, so points of managers who have left the team are not
    // shown. Members without points are left out.
    for (const TeamMember* member : Teams::MembersOf(tx, team)) {
        const auto earned = points.find(member->UserId);
        if (earned == points.end()) continue;
        const Manager& manager = *tx.Read<Manager>(member->UserId);
        auto shown = std::make_shared<TeamMemberEventContributionDTO>();
        shown->UserId = manager.Id;
        shown->ManagerName = manager.ManagerName;
        shown->GymName = manager.GymName;
        shown->AvatarId = manager.AvatarId;
        shown->MemberLevel = member->Level;
        shown->Points = earned->second;
        shown->WorldName = world;
        response.Contributions.push_back(std::move(shown));
    }
}

const Handles members(Operations::GetGameEventTeamContributionsOp, ListMembers);
const Handles list(Operations::GetGameEventToplistOp, [](Player& player, const GetGameEventToplistRequest& request,
                                                         GetGameEventToplistResponse& response) {
    response.List.Emplace();
    response.TeamsList.Emplace();
    const EventInstance* event = player.Tx.Read<EventInstance>(request.GameEventInstanceId);
    if (!event) throw Refusal(CustomErrorCode::GetGameEventToplistFailed);
    const GameEventType type = EventTypeOf(*event);
    // The two events that rank fighters are picked by type first. What remains is split into teams
    // and managers.
    if (type == GameEventType::Gladiator)
        ListGladiators(player, *event, response);
    else if (type == GameEventType::ChampionshipDivision)
        ListChampions(player, response);
    else if (EventScores::IsForTeams(*event) || IsSeason(*event))
        ListTeams(player, *event, response);
    else
        ListManagers(player, *event, response);
    // Set in one place for fighters and managers alike. Rows in TeamsList don't get it here.
    const std::string& world = Worlds::NameOf(player.Server().GetStore(), player.Id());
    for (const auto& entry : response.List)
        entry->World = world;
});

}

}
