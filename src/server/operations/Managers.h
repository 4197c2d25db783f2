#pragma once

#include <cstdint>

namespace tolvex::server {

class Transaction;
struct Manager;

namespace Managers {

std::int32_t LastSeen(const Transaction& work, const Manager& manager);
int CountFighters(Transaction& work, std::int64_t manager);
// Trophies won or lost, by players and by those whom the server made up. What it really came to: nobody has less than none.
std::int32_t ChangeTrophies(Transaction& work, std::int64_t manager, std::int32_t change);
bool AreFriends(Transaction& work, std::int64_t one, std::int64_t other);

}

}
