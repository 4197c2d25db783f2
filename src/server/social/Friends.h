#pragma once

#include "server/foundation/Transaction.h"
#include "shared/messages/Friends.h"

namespace tolvex::server {

struct Manager;

namespace Friends {

// The data of a manager that friends and chat partners see.
Record<FriendDTO> Show(Transaction& tx, const Manager& manager);
// Sends a manager's new name or picture to the friends who are online.
void ShowChanges(Transaction& tx, std::int64_t manager);
// Does nothing if there is no open request.
void Accept(Transaction& tx, std::int64_t manager, std::int64_t whoAsked);
// Shows the manager a request that was sent while they ignored the sender, if there is one.
void DeliverRequest(Transaction& tx, std::int64_t manager, std::int64_t whoAsked);

}

}
