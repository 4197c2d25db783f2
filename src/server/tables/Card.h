#pragma once

#include "shared/messages/Disciplines.h"

namespace tolvex::server {

class Table;

// A manager's discipline card. The fighter's slot says who wears it.
struct Card : DisciplineDTO {
    std::int64_t UserId = 0;

    DESCRIBED(Card)
    static const Table& Rows();
};

}
