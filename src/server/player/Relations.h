#pragma once

#include <cstdint>

namespace tolvex::server {

class Player;
class Transaction;
struct Manager;

// Friendships between managers, and who ignores whom.
namespace Relations {

bool AreFriends(Transaction& tx, std::int64_t one, std::int64_t other);
bool Ignores(Transaction& tx, std::int64_t manager, std::int64_t other);
// Whether the player may neither see nor challenge the manager's fighters.
bool HidesFightersFrom(Player& player, const Manager& manager);

}

}
