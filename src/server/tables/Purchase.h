#pragma once

#include "base/core/Describe.h"

#include <cstdint>
#include <string>

namespace tolvex::server {

class Table;

// Goods that somebody has been given by the shop. Nothing is given twice for one transaction, whoever asks.
struct Purchase {
    std::int64_t Id = 0;
    std::string TransactionId;
    std::int64_t UserId = 0; // 0 once his account has ended
    std::int32_t IapId = 0;
    std::int32_t Date = 0; // in seconds since 2000

    DESCRIBED(Purchase)
    static const Table& Rows();
};

}
