#pragma once

#include <cstdint>

namespace tolvex::server {

class Transaction;
struct Manager;

namespace Managers {

// The current time if the manager is online.
std::int32_t LastSeen(const Transaction& tx, const Manager& manager);
// The VIP level shown beside the manager's name; 0 if hidden.
std::int32_t VipBadge(Transaction& tx, const Manager& manager);
int CountFighters(Transaction& tx, std::int64_t manager);
// Updates a manager's trophies after one of their fighters has won or lost some, and returns the change. A player's
// trophies are counted again; those of server-made managers can't fall below 0.
std::int32_t ChangeTrophies(Transaction& tx, std::int64_t manager, std::int32_t change);

}

}
