#pragma once

#include "server/foundation/Player.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/CurrencyType.h"
#include "shared/messages/Items.h"

#include <vector>

namespace tolvex::server {

struct WalletState {
    std::vector<CountableItemDTO> Items;
    DESCRIBED(WalletState)
};

// Items that were just earned or spent. To count them or react to them, add an `Adds<ItemsMoved>`.
struct ItemsMoved {
    const ItemIdCounts& Items;
    bool AreSpent = false;
};

namespace Wallet {

std::int32_t Count(Player& player, std::int16_t item);
inline std::int32_t Count(Player& player, CurrencyType item) {
    return Count(player, static_cast<std::int16_t>(item));
}
void Give(Player& player, const ItemIdCounts& items);
// The items of a new account, which don't count as earned.
void GiveFirst(Player& player, const std::vector<std::string>& cohorts);
// Gives the items and returns them for the response.
RecordList<CountableItemDTO> Reward(Player& player, const ItemIdCounts& items);
// Takes the whole price, or nothing and throws a Refusal.
void Pay(Player& player, const ItemIdCounts& price);

}

}
