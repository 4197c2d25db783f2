#include "shared/messages/HelpDesk.h"

namespace tolvex {

DESCRIBE(HelpArticle) {
    d.Field("Title", &HelpArticle::Title).Field("Text", &HelpArticle::Text);
}

DESCRIBE(TicketEntry) {
    d.Field("IsAnswer", &TicketEntry::IsAnswer).Field("Time", &TicketEntry::Time).Field("Text", &TicketEntry::Text);
}

DESCRIBE(HelpTicket) {
    d.Field("Id", &HelpTicket::Id)
        .Field("Subject", &HelpTicket::Subject)
        .Field("Tags", &HelpTicket::Tags)
        .Field("Entries", &HelpTicket::Entries)
        .Field("HasNews", &HelpTicket::HasNews);
}

DESCRIBE(HelpDeskRequest) {
    d.Field("Token", &HelpDeskRequest::Token)
        .Field("Language", &HelpDeskRequest::Language)
        .Field("Name", &HelpDeskRequest::Name)
        .Field("Ticket", &HelpDeskRequest::Ticket)
        .Field("Subject", &HelpDeskRequest::Subject)
        .Field("Tags", &HelpDeskRequest::Tags)
        .Field("Text", &HelpDeskRequest::Text)
        .Field("Report", &HelpDeskRequest::Report);
}

DESCRIBE(HelpDeskAnswer) {
    d.Field("Token", &HelpDeskAnswer::Token)
        .Field("Articles", &HelpDeskAnswer::Articles)
        .Field("Tickets", &HelpDeskAnswer::Tickets);
}

DESCRIBE(TicketReplyEventDTO) {
    d.Member(1, "Ticket", &TicketReplyEventDTO::Ticket);
}

}
