#pragma once

#include "server/Transaction.h"
#include "server/tables/Letter.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex::server {

namespace Letters {

// Sends a letter to a manager's inbox, with rewards that can be collected once. By default it is new and expires after
// a month. `TitleKey` and `ContentKey` name its texts.
void Send(Transaction& work, std::int64_t manager, Letter letter, const ItemIdCounts& rewards = {});

}

}
