#pragma once

#include "server/foundation/Transaction.h"
#include "server/tables/Team.h"
#include "server/tables/TeamMember.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/Badges.h"
#include "shared/enums/HighscoreType.h"
#include "shared/protocol/Record.h"

namespace tolvex {
struct TeamDTO;
struct TeamHighscoreDTO;
}

namespace tolvex::server {

// What leaving members have earned with their team and not collected yet. Each team event adds its part, and they get
// it in a letter, because they can't claim it afterwards.
struct TeamFarewell {
    std::int64_t Team = 0;
    ItemIdCounts Rewards;
};

// Team members and requests to join. All changes are sent to the managers concerned.
namespace Teams {

// The badges that members show beside their names.
std::vector<Badges> BadgesOf(Transaction& tx, std::int64_t team);

// Sends a member's new name or picture to the other members.
void ShowChanges(Transaction& tx, std::int64_t manager);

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

// `None` for managers outside the team.
TeamMembershipLevel LevelOf(Transaction& tx, std::int64_t team, std::int64_t manager);
bool IsOnAny(Transaction& tx, std::int64_t manager);
// All members except applicants: the leader first, the others by the time they joined.
std::vector<const TeamMember*> MembersOf(Transaction& tx, std::int64_t team);
std::vector<std::int64_t> IdsOfMembers(Transaction& tx, std::int64_t team);
// The members who are real players.
std::vector<std::int64_t> PlayersOf(Transaction& tx, std::int64_t team);
bool IsFull(Transaction& tx, std::int64_t team);

// Whether the player has unlocked teams.
bool AreOpenTo(Player& player);
// Posts in the public recruitment channel. The team then has to wait before it can post again.
void CallForMembers(Transaction& tx, Team& team, std::int64_t caller, std::int32_t when);
// Sends a chat message and a letter. Invited managers need no permission to join.
void Invite(Transaction& tx, const Team& team, std::int64_t from, std::int64_t to);

// Adds one point to the manager's team in this leaderboard.
void Won(Transaction& tx, std::int64_t manager, HighscoreType what);

// Handles a manager's request to join: open teams and those that have invited the manager accept at once, other private
// ones decide. Refused if the requirements aren't met.
void Join(Transaction& tx, std::int64_t team, std::int64_t manager);
void Decide(Transaction& tx, std::int64_t team, std::int64_t applicant, bool isAccepted);
void Leave(Transaction& tx, std::int64_t manager);
// Sends a former member what they have earned with the team.
void SendShare(Transaction& tx, const Team& team, std::int64_t manager, const ItemIdCounts& rewards);
// The former leader becomes a veteran.
void HandOver(Transaction& tx, std::int64_t team, std::int64_t manager);

// Adds a member without any checks. `others` is the number of earlier members and determines the rank.
void Place(Transaction& tx, std::int64_t team, std::int64_t manager, std::int32_t since, std::size_t others);

}

}
