#include "server/tables/Card.h"

#include "server/store/Table.h"

namespace tolvex::server {

DESCRIBE(Card) {
    d.Base<DisciplineDTO>().Field("UserId", &Card::UserId);
}

const Table& Card::Rows() {
    static const Table table("cards", Description::Of<Card>(), {"UserId"});
    return table;
}

}
