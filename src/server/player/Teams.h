#pragma once

#include "server/foundation/Transaction.h"
#include "server/tables/Team.h"
#include "server/tables/TeamMember.h"
#include "shared/enums/Badges.h"
#include "shared/enums/HighscoreType.h"
#include "shared/protocol/Record.h"

namespace tolvex {
struct TeamDTO;
struct TeamHighscoreDTO;
}

namespace tolvex::server {

// The members of a team, and how others see it.
namespace Teams {

// All members except applicants: the leader first, the others by the time they joined.
std::vector<const TeamMember*> MembersOf(Transaction& tx, std::int64_t team);
std::vector<std::int64_t> IdsOfMembers(Transaction& tx, std::int64_t team);
// The members who are real players.
std::vector<std::int64_t> PlayersOf(Transaction& tx, std::int64_t team);
// `None` for managers outside the team.
TeamMembershipLevel LevelOf(Transaction& tx, std::int64_t team, std::int64_t manager);
// Leaders and veterans, who decide for the team.
bool IsOfficer(Transaction& tx, std::int64_t team, std::int64_t manager);
bool IsLedByPlayer(Transaction& tx, std::int64_t team);
bool IsOnAny(Transaction& tx, std::int64_t manager);
bool IsFull(Transaction& tx, std::int64_t team);
// Whether the player has unlocked teams.
bool AreOpenTo(Player& player);

// The badges that members show beside their names.
std::vector<Badges> BadgesOf(Transaction& tx, std::int64_t team);

// Fills in the team's name and tag; records of managers also get their badges.
template<class Shown>
void Show(Transaction& tx, std::int64_t teamId, Shown& shown) {
    const Team* team = teamId != 0 ? tx.Read<Team>(teamId) : nullptr;
    if (!team) return;
    shown.TeamId = teamId;
    shown.TeamTag = team->Tag;
    if constexpr (requires { shown.BadgeIds; }) shown.BadgeIds = BadgesOf(tx, teamId);
}

// A team without its members; null if there is none.
Record<TeamDTO> ShowBriefly(Transaction& tx, std::int64_t team);
// A team as a leaderboard entry.
Record<TeamHighscoreDTO> ShowInList(Player& player, std::int64_t team, std::int32_t rank, std::int32_t score);

// Adds one point to the manager's team in this leaderboard.
void Won(Transaction& tx, std::int64_t manager, HighscoreType what);
// The winner of the last team-versus-team season; 0 without one.
std::int64_t ReigningChampion(Transaction& tx);
void Crown(Transaction& tx, std::int64_t team);

// Adds a member without any checks. `others` is the number of earlier members and determines the rank.
void Place(Transaction& tx, std::int64_t team, std::int64_t manager, std::int32_t since, std::size_t others);

}

}
