/*
 * Describes help desk tickets and the players' tokens, each with its own table; `Token` is the
 * member they share.
 */
#include "server/tables/Ticket.h"

#include "server/store/Table.h"

namespace tolvex::server {

DESCRIBE(Ticket, HelpTicket) {
    FIELDS(Token, Language, Name);
}

const Table& Ticket::Rows() {
    static const Table table("tickets", Description::Of<Ticket>(), {"Token"});
    return table;
}

DESCRIBE(HelpSeeker) {
    FIELDS(Id, Token, SupportStorage, UserId);
}

const Table& HelpSeeker::Rows() {
    // Makes a row that holds only the manager's id; the token and the other strings start empty.
    const auto make = [](std::int64_t id) -> std::shared_ptr<void> {
        return std::make_shared<HelpSeeker>(HelpSeeker{.Id = id});
    };
    static const Table table("helpSeekers", Description::Of<HelpSeeker>(), {"Token"}, {.make = make});
    return table;
}

}
