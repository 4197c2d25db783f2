#pragma once

#include "base/core/Describe.h"
#include "shared/enums/FriendStatusType.h"

#include <cstdint>

namespace tolvex::server {

class Table;

// What a manager is to another, from his side: each pair has two, of which one says RequestFrom while the other says
// RequestTo.
struct Relation {
    std::int64_t Id = 0;
    std::int64_t UserId = 0;
    std::int64_t OtherId = 0;
    FriendStatusType Status{};
    std::int32_t Changed = 0;

    DESCRIBED(Relation)
    static const Table& Rows();
};

}
