#pragma once

#include "base/core/Describe.h"

#include <cstdint>
#include <string>

namespace tolvex::server {

class Table;

// A chat message in a channel or to one manager.
struct Message {
    std::int64_t Id = 0;
    std::string Channel;
    std::int64_t UserId = 0;
    std::int64_t OtherId = 0; // the recipient; 0 in a public channel
    std::int32_t Created = 0;
    bool IsUnheard = false; // the recipient ignores the sender, so only the sender sees it
    std::string Text;
    std::string Args; // for a team's recruitment message

    DESCRIBED(Message)
    static const Table& Rows();
};

// A manager whom another one ignores.
struct Ignored {
    std::int64_t Id = 0;
    std::int64_t UserId = 0;
    std::int64_t OtherId = 0;

    DESCRIBED(Ignored)
    static const Table& Rows();
};

}
