#pragma once

#include "base/core/Describe.h"

#include <cstdint>
#include <string>

namespace tolvex::server {

class Table;

// What somebody said, to all in a channel or to one other.
struct Message {
    std::int64_t Id = 0;
    std::string Channel;
    std::int64_t UserId = 0;
    std::int64_t OtherId = 0; // to whom; 0 in a channel of many
    std::int32_t Created = 0;
    bool IsUnheard = false; // by somebody who did not want to hear the writer: only he himself still sees it
    std::string Text;
    std::string Args; // of a team that looks for members

    DESCRIBED(Message)
    static const Table& Rows();
};

// Whom a manager does not want to hear.
struct Ignored {
    std::int64_t Id = 0;
    std::int64_t UserId = 0;
    std::int64_t OtherId = 0;

    DESCRIBED(Ignored)
    static const Table& Rows();
};

}
