#pragma once

#include "server/Transaction.h"
#include "shared/messages/Friends.h"

namespace tolvex::server {

struct Manager;

namespace Friends {

// What friends, and those who write to each other, see of a manager.
Record<FriendDTO> Show(Transaction& work, const Manager& manager);
// Nothing happens when he has not been asked, or not any more.
void Accept(Transaction& work, std::int64_t who, std::int64_t whoAsked);

}

}
