#pragma once

#include "shared/messages/HelpDesk.h"

namespace tolvex::server {

class Table;

// What somebody has asked the help desk. The desk knows him by his token alone.
struct Ticket : HelpTicket {
    std::string Token;
    std::string Language;
    std::string Name;

    DESCRIBED(Ticket)
    static const Table& Rows();
};

// With which token a player comes to the help desk. The game server keeps it for him, so that he finds his tickets again on
// any device.
struct HelpSeeker {
    std::int64_t Id = 0; // of the manager
    std::string Token;
    std::string SupportStorage;
    std::string UserId;

    DESCRIBED(HelpSeeker)
    static const Table& Rows();
};

}
