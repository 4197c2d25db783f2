#include "server/tables/Message.h"

#include "server/store/Table.h"

namespace tolvex::server {

DESCRIBE(Message) {
    d.Field("Id", &Message::Id)
        .Field("Channel", &Message::Channel)
        .Field("UserId", &Message::UserId)
        .Field("OtherId", &Message::OtherId)
        .Field("Created", &Message::Created)
        .Field("IsUnheard", &Message::IsUnheard)
        .Field("Text", &Message::Text)
        .Field("Args", &Message::Args);
}

const Table& Message::Rows() {
    static const Table table("messages", Description::Of<Message>(),
                             {"Channel", "UserId", "OtherId", "Created", "IsUnheard"});
    return table;
}

DESCRIBE(Ignored) {
    d.Field("Id", &Ignored::Id).Field("UserId", &Ignored::UserId).Field("OtherId", &Ignored::OtherId);
}

const Table& Ignored::Rows() {
    static const Table table("ignored", Description::Of<Ignored>(), {"UserId", "OtherId"});
    return table;
}

}
