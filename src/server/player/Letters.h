#pragma once

#include "server/foundation/Transaction.h"
#include "server/tables/Letter.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/InboxMessageType.h"

#include <vector>

namespace tolvex::server {

namespace Letters {

// Sends a letter to a manager's inbox, with rewards that can be collected once. By default it is new. It expires after a
// month, but rewards wait for a player who is away for longer. `TitleKey` and `ContentKey` name its texts. Set `FromId`
// if another manager sends it: players never see letters from managers whom they ignore.
void Send(Transaction& tx, std::int64_t manager, Letter letter, const ItemIdCounts& rewards = {});

// Sends what the player had earned and not collected in time, if there is anything. If a letter with the same text still
// waits, that one gets it.
void SendRest(Player& player, const ItemIdCounts& rewards, const std::string& contentKey,
              std::vector<std::string> contentArguments = {});

// The manager's letters of this type about a team or tournament.
std::vector<const Letter*> About(Transaction& tx, std::int64_t manager, InboxMessageType type, std::int64_t id);
// Removes these letters from the inbox, because what they link to is no longer available.
void End(Transaction& tx, std::int64_t manager, InboxMessageType type, std::int64_t id);
// Deletes all letters of an account that ends.
void Forget(Player& player);

}

}
