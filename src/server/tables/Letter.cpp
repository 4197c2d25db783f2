/*
 * Describes a letter as an inbox message with a recipient and a sender, and binds it to its table.
 */
#include "server/tables/Letter.h"

#include "server/store/Table.h"

namespace tolvex::server {

DESCRIBE(Letter, InboxMessageDTO) {
    FIELDS(UserId, FromId);
}

const Table& Letter::Rows() {
    static const Table table("letters", Description::Of<Letter>(), {"UserId", "Sent", "Expires"});
    return table;
}

}
