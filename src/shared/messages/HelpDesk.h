#pragma once

#include "base/core/Describe.h"

#include <cstdint>
#include <string>
#include <vector>

namespace tolvex {

// What the help desk and those who need help tell each other, as JSON.

struct HelpArticle {
    std::string Title;
    std::string Text;

    DESCRIBED(HelpArticle)
};

struct TicketEntry {
    bool IsAnswer = false;
    std::int32_t Time = 0; // in seconds since 2000
    std::string Text;

    DESCRIBED(TicketEntry)
};

// A player's question and all that was said about it.
struct HelpTicket {
    std::int64_t Id = 0;
    std::string Subject;
    std::vector<std::string> Tags;
    std::vector<TicketEntry> Entries;
    bool HasNews = false; // an answer that he has not read

    bool IsAnswered() const { return !Entries.empty() && Entries.back().IsAnswer; }

    DESCRIBED(HelpTicket)
};

// POST Partners/HelpDesk/<step>: Articles, Tickets, Write or Read.
struct HelpDeskRequest {
    std::string Token; // says who asks; empty until the desk has given him one
    std::string Language;
    std::string Name;
    std::int64_t Ticket = 0; // which one the step is about; 0 opens a new one
    std::string Subject;
    std::vector<std::string> Tags;
    std::string Text;
    std::string Report; // about the game, to be read by who answers

    DESCRIBED(HelpDeskRequest)
};

struct HelpDeskAnswer {
    std::string Token;
    std::vector<HelpArticle> Articles;
    std::vector<HelpTicket> Tickets; // the newest first

    DESCRIBED(HelpDeskAnswer)
};

// The event that tells a player of an answer.
struct TicketReplyEventDTO {
    std::int64_t Ticket = 0;

    DESCRIBED(TicketReplyEventDTO)
};

}
