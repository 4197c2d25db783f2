#pragma once

#include "server/Transaction.h"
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

// Who is on which team, and who wants to be. All that changes here reaches those whom it concerns.
namespace Teams {

// What its members wear beside their names.
std::vector<Badges> BadgesOf(Transaction& work, std::int64_t team);

// Every record that shows a team's tag beside a name has the first two, and those of managers their badges.
template<class Shown>
void Show(Transaction& work, std::int64_t teamId, Shown& shown) {
    const Team* team = teamId != 0 ? work.See<Team>(teamId) : nullptr;
    if (!team) return;
    shown.TeamId = teamId;
    shown.TeamTag = team->Tag;
    if constexpr (requires { shown.BadgeIds; }) shown.BadgeIds = BadgesOf(work, teamId);
}

// Without its members; null without a team.
Record<TeamDTO> ShowBriefly(Transaction& work, std::int64_t team);
// As it stands in a list.
Record<TeamHighscoreDTO> ShowInList(Player& player, std::int64_t team, std::int32_t rank, std::int32_t score);

// `None` for whoever is a stranger there.
TeamMembershipLevel LevelOf(Transaction& work, std::int64_t team, std::int64_t manager);
bool IsOnAny(Transaction& work, std::int64_t manager);
// Without applicants, the leader first and then in the order in which they came.
std::vector<const TeamMember*> MembersOf(Transaction& work, std::int64_t team);
std::vector<std::int64_t> IdsOfMembers(Transaction& work, std::int64_t team);
bool IsFull(Transaction& work, std::int64_t team);

// Whether the player has unlocked teams.
bool AreOpenTo(Player& player);
// In the channel that everybody hears. After that, the team may not call again for a while.
void CallForMembers(Transaction& work, Team& team, std::int64_t caller, std::int32_t when);
// With a message and a letter.
void Invite(Transaction& work, const Team& team, std::int64_t from, std::int64_t to);

// A team has one more of what it is ranked by.
void Won(Transaction& work, std::int64_t manager, HighscoreType what);

// As he asks for it himself: an open team has him at once, a private one decides. Refused when he does not fit.
void Join(Transaction& work, std::int64_t team, std::int64_t manager);
void Decide(Transaction& work, std::int64_t team, std::int64_t applicant, bool isAccepted);
void Leave(Transaction& work, std::int64_t manager);
// Whoever led the team before is a veteran then.
void HandOver(Transaction& work, std::int64_t team, std::int64_t manager);

// Puts a manager whom the server makes up where he has always been, after so many others.
void Place(Transaction& work, std::int64_t team, std::int64_t manager, std::int32_t since, std::size_t others);

}

}
