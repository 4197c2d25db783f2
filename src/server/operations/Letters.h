#pragma once

#include "server/Transaction.h"
#include "server/tables/Letter.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex::server {

namespace Letters {

// Puts a message into somebody's inbox, whether he plays just now or not, with what he can collect there once. It lies
// there for a month unless it says until when, and is new unless it says since when. `TitleKey` and `ContentKey` name its texts.
void Send(Transaction& work, std::int64_t manager, Letter letter, const ItemIdCounts& rewards = {});

}

}
