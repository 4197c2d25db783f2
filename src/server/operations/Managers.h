#pragma once

#include <cstdint>

namespace tolvex::server {

class Transaction;
struct Manager;

namespace Managers {

std::int32_t LastSeen(const Transaction& work, const Manager& manager);
int CountFighters(Transaction& work, std::int64_t manager);

}

}
