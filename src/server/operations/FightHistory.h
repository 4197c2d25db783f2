#pragma once

#include "shared/messages/Fights.h"

#include <memory>

namespace tolvex::server {

class Transaction;
struct Fight;

namespace FightHistory {

// A fight of the past, as the side in that corner remembers it.
std::shared_ptr<FightHistoryDTO> EntryOf(Transaction& work, const Fight& fight, bool isRed);

}

}
