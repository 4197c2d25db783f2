#include "server/tables/Ticket.h"

#include "server/store/Table.h"

namespace tolvex::server {

DESCRIBE(Ticket) {
    d.Base<HelpTicket>()
        .Field("Token", &Ticket::Token)
        .Field("Language", &Ticket::Language)
        .Field("Name", &Ticket::Name);
}

const Table& Ticket::Rows() {
    static const Table table("tickets", Description::Of<Ticket>(), {"Token"});
    return table;
}

DESCRIBE(HelpSeeker) {
    d.Field("Id", &HelpSeeker::Id)
        .Field("Token", &HelpSeeker::Token)
        .Field("SupportStorage", &HelpSeeker::SupportStorage)
        .Field("UserId", &HelpSeeker::UserId);
}

const Table& HelpSeeker::Rows() {
    const auto make = [](std::int64_t id) -> std::shared_ptr<void> {
        return std::make_shared<HelpSeeker>(HelpSeeker{.Id = id});
    };
    static const Table table("helpSeekers", Description::Of<HelpSeeker>(), {"Token"}, {.make = make});
    return table;
}

}
