#pragma once

#include "shared/messages/Inbox.h"

namespace tolvex::server {

class Table;

// A letter in a manager's inbox.
struct Letter : InboxMessageDTO {
    std::int64_t UserId = 0;
    std::int64_t FromId = 0; // the manager who sends it; 0 for the game and for teams

    DESCRIBED(Letter)
    static const Table& Rows();
};

}
