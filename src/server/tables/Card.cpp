/*
 * Maps cards to a table; Id must come from DisciplineDTO, as Card declares none.
 */
#include "server/tables/Card.h"

#include "server/store/Table.h"

namespace tolvex::server {

DESCRIBE(Card, DisciplineDTO) {
    FIELDS(UserId);
}

const Table& Card::Rows() {
    static const Table table("cards", Description::Of<Card>(), {"UserId"});
    return table;
}

}
