#pragma once

#include <cstdint>
#include <optional>
#include <string>

namespace tolvex::server {

class Transaction;
struct Team;
struct TeamMember;

// The life of teams without player actions: server-made managers look for teams, lead them and accept members, and an
// absent leader is replaced.
namespace TeamLife {

// Sets the description and requirements of a server-made team.
void Invent(Team& team);
// The team's description. If the server has written it, it is in the reader's language.
std::string AboutIn(const std::string& language, const Team& team);

// After a while, a manager asks to join, however large the team is.
void Advertise(Transaction& tx, std::int64_t team);
// Lets a team with a server-made leader post in the recruitment channel.
void CallForMembers(Transaction& tx, std::int32_t when);
// Invites a server-made manager, who joins if they have no team. Refused while another team expects them.
void Invite(Transaction& tx, std::int64_t team, std::int64_t manager);
// True while the manager is deciding or has an unanswered letter.
bool IsInvited(Transaction& tx, std::int64_t team, std::int64_t manager);
// Call this when the manager has joined, so that they can be invited again after leaving.
void EndInvitation(Transaction& tx, std::int64_t team, std::int64_t manager);
// Server-made leaders answer after some minutes; players decide themselves.
void ThinkAbout(Transaction& tx, const TeamMember& wish);

// The next leader: an active player or else a server-made manager, veterans first and then whoever joined first.
std::optional<std::int64_t> HeirOf(Transaction& tx, std::int64_t team);

}

}
