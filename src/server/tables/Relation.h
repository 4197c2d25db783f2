#pragma once

#include "base/core/Describe.h"
#include "shared/enums/FriendStatusType.h"

#include <cstdint>

namespace tolvex::server {

class Table;

// The relation of one manager to another. Each pair has two rows: for an open request, one is RequestFrom and the other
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
