#pragma once

#include <cstdint>

namespace tolvex::server {

class Transaction;
struct Manager;

namespace Managers {

// Now, as long as he is here.
std::int32_t LastSeen(const Transaction& work, const Manager& manager);
// The level that he shows beside his name; 0 without one.
std::int32_t VipBadge(Transaction& work, const Manager& manager);
int CountFighters(Transaction& work, std::int64_t manager);
// A fighter of his has won or lost so many trophies. Answers with what his own score gains by it: a player's is counted
// anew, and of those whom the server made up nobody has less than none.
std::int32_t ChangeTrophies(Transaction& work, std::int64_t manager, std::int32_t change);
bool AreFriends(Transaction& work, std::int64_t one, std::int64_t other);

}

}
