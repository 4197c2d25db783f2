#pragma once

#include "shared/messages/Inbox.h"

namespace tolvex::server {

class Table;

// A letter in a manager's inbox.
struct Letter : InboxMessageDTO {
    std::int64_t UserId = 0;

    DESCRIBED(Letter)
    static const Table& Rows();
};

}
