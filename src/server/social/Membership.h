#pragma once

#include "server/foundation/Transaction.h"
#include "server/tables/Team.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex::server {

// Rewards that leaving members have earned with their team and not collected. Each team event adds its part. They come
// in a letter, because the members can't claim them afterwards.
struct TeamFarewell {
    std::int64_t Team = 0;
    ItemIdCounts Rewards;
};

// How managers join and leave teams. All changes are sent to the managers concerned.
namespace Membership {

// Posts in the public recruitment channel. The team then has to wait before it can post again.
void CallForMembers(Transaction& tx, Team& team, std::int64_t caller, std::int32_t when);
// Sends a chat message and a letter. Invited managers need no permission to join.
void Invite(Transaction& tx, const Team& team, std::int64_t from, std::int64_t to);

// Handles a manager's request to join: open teams and those that have invited the manager accept at once, other private
// ones decide. Refused if the requirements aren't met.
void Join(Transaction& tx, std::int64_t team, std::int64_t manager);
void Decide(Transaction& tx, std::int64_t team, std::int64_t applicant, bool isAccepted);
void Leave(Transaction& tx, std::int64_t manager, bool isRemoved = false);
// Sends a former member what they have earned with the team.
void SendShare(Transaction& tx, const Team& team, std::int64_t manager, const ItemIdCounts& rewards);
// The former leader becomes a veteran.
void HandOver(Transaction& tx, std::int64_t team, std::int64_t manager);

// Sends a member's new name or picture to the other members.
void ShowChanges(Transaction& tx, std::int64_t manager);

}

}
