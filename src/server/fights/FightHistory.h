#pragma once

#include "shared/messages/Fights.h"

#include <memory>

namespace tolvex::server {

class Transaction;
struct Fight;

namespace FightHistory {

// A past fight from the view of one corner.
std::shared_ptr<FightHistoryDTO> EntryOf(Transaction& tx, const Fight& fight, bool isRed);

}

}
