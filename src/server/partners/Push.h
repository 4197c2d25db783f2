#pragma once

#include "base/core/Json.h"
#include "shared/enums/PushMessage.h"

#include <cstdint>

namespace tolvex::server {

class Transaction;

namespace Push {

// Calls players back to the game at a moment, such as the one at which something closes. The message's row tells whether it
// is sent, how long before or after the moment, and to whom. A new plan takes the place of one that is still to come, and a
// moment that has passed is nothing to call for. `data` says where the message leads.
void Plan(Transaction& work, PushMessage message, std::int32_t moment, const Json::Object& data = {});

}

}
