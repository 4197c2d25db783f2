/*
 * Answers who belongs to a team and at which level, and fills the records that show a team to
 * others. Levels and order come from the TeamMember rows, while IsOnAny, PlayersOf and Won go by
 * the TeamId in the managers' profiles, so both have to agree. The reigning champion is one value
 * in the state of the world; Crown sets it, and the badges and both kinds of team records read it.
 */
#include "server/player/Teams.h"

#include "server/foundation/GameServer.h"
#include "server/foundation/Worlds.h"
#include "server/player/Account.h"
#include "server/store/Ranking.h"
#include "server/tables/Manager.h"
#include "shared/enums/Unlocks.h"
#include "shared/messages/Highscores.h"
#include "shared/messages/Teams.h"
#include "shared/rules/ConfigHelper.h"

namespace tolvex::server {

struct ReigningChampionState {
    std::int64_t Team = 0;
    DESCRIBED(ReigningChampionState)
};
DESCRIBE(ReigningChampionState) {
    FIELDS(Team);
}

// `Level = ?` yields 1 for the leader and 0 for others, so DESC puts the leader first. Id settles
// equal join times and keeps the order stable.
std::vector<const TeamMember*> Teams::MembersOf(Transaction& tx, std::int64_t team) {
    return tx.ReadAll<TeamMember>("WHERE TeamId = ? AND Level <> ? ORDER BY Level = ? DESC, Since, Id", team,
                                  TeamMembershipLevel::Pending, TeamMembershipLevel::Leader);
}

std::vector<std::int64_t> Teams::IdsOfMembers(Transaction& tx, std::int64_t team) {
    std::vector<std::int64_t> ids;
    for (const TeamMember* member : MembersOf(tx, team))
        ids.push_back(member->UserId);
    return ids;
}

std::vector<std::int64_t> Teams::PlayersOf(Transaction& tx, std::int64_t team) {
    std::vector<std::int64_t> players;
    // Only with "TeamId <> 0" does SQLite use the index.
    for (auto rows =
             tx.GetDatabase().Query("SELECT Id FROM managers WHERE TeamId = ? AND TeamId <> 0 AND NOT IsMadeUp", team);
         rows.Next();)
        players.push_back(rows.Number(0));
    return players;
}

// Applicants get Pending here, although MembersOf leaves them out.
TeamMembershipLevel Teams::LevelOf(Transaction& tx, std::int64_t team, std::int64_t manager) {
    const auto* found = tx.ReadFirst<TeamMember>("WHERE TeamId = ? AND UserId = ?", team, manager);
    return found ? found->Level : TeamMembershipLevel::None;
}

bool Teams::IsOfficer(Transaction& tx, std::int64_t team, std::int64_t manager) {
    const auto level = LevelOf(tx, team, manager);
    return level == TeamMembershipLevel::Leader || level == TeamMembershipLevel::Veteran;
}

// A manager without a profile counts as being on no team.
bool Teams::IsOnAny(Transaction& tx, std::int64_t manager) {
    const Manager* profile = tx.Read<Manager>(manager);
    return profile && profile->TeamId != 0;
}

// Relies on MembersOf putting the leader first, and on that member having a Manager row. A team
// without members isn't led by a player.
bool Teams::IsLedByPlayer(Transaction& tx, std::int64_t team) {
    const auto members = MembersOf(tx, team);
    return !members.empty() && !tx.Read<Manager>(members.front()->UserId)->IsMadeUp;
}

// Applicants take up no place. With a limit of 20, the team is full from the twentieth member on.
bool Teams::IsFull(Transaction& tx, std::int64_t team) {
    return std::ssize(MembersOf(tx, team)) >= ConfigHelper::GetInt(ConfigTypes::max_team_members);
}

bool Teams::AreOpenTo(Player& player) {
    return Features::Has(player, Unlocks::Teams);
}

// Needs a real team's id: 0 would equal the value for "no champion". Show returns before this call
// if there is no team.
std::vector<Badges> Teams::BadgesOf(Transaction& tx, std::int64_t team) {
    if (ReigningChampion(tx) != team) return {};
    return {Badges::TvtChampion};
}

Record<TeamDTO> Teams::ShowBriefly(Transaction& tx, std::int64_t id) {
    const Team* team = id != 0 ? tx.Read<Team>(id) : nullptr;
    if (!team) return {};
    Record<TeamDTO> shown(std::make_shared<TeamDTO>());
    shown->TeamId = id;
    shown->Name = team->Name;
    shown->Tag = team->Tag;
    shown->Flag = team->Flag;
    shown->BadgeIcon = team->BadgeIcon;
    shown->BadgeColor = team->BadgeColor;
    shown->BadgeBackground = team->BadgeBackground;
    shown->TvtChampion = ReigningChampion(tx) == id;
    return shown;
}

Record<TeamHighscoreDTO> Teams::ShowInList(Player& player, std::int64_t id, std::int32_t rank, std::int32_t score) {
    const Team* team = player.Tx.Read<Team>(id);
    if (!team) return {};
    Record<TeamHighscoreDTO> entry(std::make_shared<TeamHighscoreDTO>());
    entry->Id = id;
    entry->Name = entry->TeamName = team->Name;
    // Sets only TeamId and TeamTag, and BadgeIds if the record has them, so the other fields are
    // filled in here.
    Show(player.Tx, id, *entry);
    entry->Rank = rank;
    entry->Score = score;
    // The world is looked up by the id of the player who views the list, not by the team.
    entry->World = Worlds::NameOf(player.Server().GetStore(), player.Id());
    entry->TeamFlag = team->Flag;
    entry->TeamBadgeIcon = team->BadgeIcon;
    entry->TeamBadgeColor = team->BadgeColor;
    entry->TeamBadgeBackground = team->BadgeBackground;
    entry->TvtChampion = ReigningChampion(player.Tx) == id;
    return entry;
}

void Teams::Won(Transaction& tx, std::int64_t manager, HighscoreType what) {
    if (!IsOnAny(tx, manager)) return;
    // IsOnAny has already established that the profile exists and names a team.
    const std::int64_t team = tx.Read<Manager>(manager)->TeamId;
    Ranking ranking = Ranking::OfTeams(tx.GetDatabase(), what);
    // Put receives the new total, not the difference: a team with 7 points is stored with 8.
    ranking.Put(team, ranking.PointsOf(team) + 1);
}

std::int64_t Teams::ReigningChampion(Transaction& tx) {
    return tx.World().Get<ReigningChampionState>().Team;
}

// Replaces the former champion, since there is room for only one; 0 leaves the title vacant.
void Teams::Crown(Transaction& tx, std::int64_t team) {
    tx.World().Get<ReigningChampionState>().Team = team;
}

// Writes only the membership row. The TeamId in the manager's profile, which IsOnAny and PlayersOf
// read, isn't set here.
void Teams::Place(Transaction& tx, std::int64_t team, std::int64_t manager, std::int32_t since, std::size_t others) {
    using enum TeamMembershipLevel;
    // With `others` at 0 the manager becomes the leader, at 1 or 2 a veteran, and from 3 on a
    // plain member.
    constexpr std::size_t firstVeterans = 2;
    tx.Add(TeamMember{.TeamId = team,
                      .UserId = manager,
                      .Level = others == 0               ? Leader
                               : others <= firstVeterans ? Veteran
                                                         : Member,
                      .Since = since});
}

}
