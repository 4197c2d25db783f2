#pragma once

#include "base/core/Json.h"
#include "shared/enums/PushMessage.h"

#include <cstdint>

namespace tolvex::server {

class Transaction;

namespace Push {

// Plans a push message for a time such as the end of an event. The message's row contains whether it is sent, how long
// before or after this time, and to whom. A new plan replaces the old one; times in the past are ignored. `data` tells
// the client what to open.
void Plan(Transaction& tx, PushMessage message, std::int32_t moment, const Json::Object& data = {});

}

}
