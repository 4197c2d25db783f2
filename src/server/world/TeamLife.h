#pragma once

#include <cstdint>
#include <optional>

namespace tolvex::server {

class Transaction;
struct Team;
struct TeamMember;

// What happens in teams while nobody plays: those whom the server made up look for a team, lead theirs and let others in,
// and a leader who stays away is followed by another.
namespace TeamLife {

// What a team of theirs says of itself, and whom it takes.
void Invent(Team& team);

// Sooner or later somebody asks to join.
void Advertise(Transaction& work, std::int64_t team);
// One of the teams that a made-up manager leads looks for members in the channel for that.
void CallForMembers(Transaction& work, std::int32_t when);
// He would like to come, and does if he has none.
void Invite(Transaction& work, std::int64_t team, std::int64_t manager);
// He still thinks about it, or the team's invitation lies in his inbox.
bool IsInvited(Transaction& work, std::int64_t team, std::int64_t manager);
// He has come: should he leave some day, he may be invited again.
void EndInvitation(Transaction& work, std::int64_t team, std::int64_t manager);
// They answer some minutes later; players decide for themselves.
void ThinkAbout(Transaction& work, const TeamMember& wish);

// Who would lead the team next: of those who still play, the veteran and else the member who has been there longest.
std::optional<std::int64_t> HeirOf(Transaction& work, std::int64_t team);

}

}
