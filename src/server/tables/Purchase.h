#pragma once

#include "base/core/Describe.h"

#include <cstdint>
#include <string>

namespace tolvex::server {

class Table;

// A delivered product. Each transaction is delivered only once, whoever claims it.
struct Purchase {
    std::int64_t Id = 0;
    std::string TransactionId;
    std::int64_t UserId = 0; // 0 after the account was deleted
    std::int32_t IapId = 0;
    std::int32_t Date = 0; // in seconds since 2000

    DESCRIBED(Purchase)
    static const Table& Rows();
};

}
