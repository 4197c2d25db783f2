#pragma once

#include "shared/messages/HelpDesk.h"

namespace tolvex::server {

class Table;

// A help desk ticket. The help desk only knows the player's token.
struct Ticket : HelpTicket {
    std::string Token;
    std::string Language;
    std::string Name;

    DESCRIBED(Ticket)
    static const Table& Rows();
};

// A player's token for the help desk. The game server saves it, so that they find their tickets on any device.
struct HelpSeeker {
    std::int64_t Id = 0; // of the manager
    std::string Token;
    std::string SupportStorage;
    std::string UserId;

    DESCRIBED(HelpSeeker)
    static const Table& Rows();
};

}
