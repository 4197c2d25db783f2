#pragma once

#include "shared/messages/Disciplines.h"

namespace tolvex::server {

class Table;

// A discipline card of a manager. Who wears it says the fighter's slot.
struct Card : DisciplineDTO {
    std::int64_t UserId = 0;

    DESCRIBED(Card)
    static const Table& Rows();
};

}
