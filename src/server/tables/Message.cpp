/*
 * Describes chat messages and the list of ignored managers, and binds each to its own table, which
 * is built on first use and then shared by all callers.
 */
#include "server/tables/Message.h"

#include "server/store/Table.h"

namespace tolvex::server {

DESCRIBE(Message) {
    FIELDS(Id, Channel, UserId, OtherId, Created, IsUnheard, Text, Args);
}

const Table& Message::Rows() {
    static const Table table("messages", Description::Of<Message>(),
                             {"Channel", "UserId", "OtherId", "Created", "IsUnheard"});
    return table;
}

DESCRIBE(Ignored) {
    FIELDS(Id, UserId, OtherId);
}

const Table& Ignored::Rows() {
    static const Table table("ignored", Description::Of<Ignored>(), {"UserId", "OtherId"});
    return table;
}

}
