/*
 * Describes the help desk's JSON messages by listing their members by name, whereas the reply
 * event numbers its member like the game's other messages.
 */
#include "shared/messages/HelpDesk.h"

namespace tolvex {

DESCRIBE(HelpArticle) {
    FIELDS(Title, Text);
}

DESCRIBE(TicketEntry) {
    FIELDS(IsAnswer, Time, Text);
}

DESCRIBE(HelpTicket) {
    FIELDS(Id, Subject, Tags, Entries, HasNews);
}

DESCRIBE(HelpDeskRequest) {
    FIELDS(Token, Language, Name, Ticket, Subject, Tags, Text, Report);
}

DESCRIBE(HelpDeskAnswer) {
    FIELDS(Token, Articles, Tickets);
}

DESCRIBE(TicketReplyEventDTO) {
    MEMBER(1, Ticket);
}

}
