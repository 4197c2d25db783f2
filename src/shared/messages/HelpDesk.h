#pragma once

#include "base/core/Describe.h"

#include <cstdint>
#include <string>
#include <vector>

namespace tolvex {

// The JSON messages between the help desk and the players.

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

// A player's question with all replies.
struct HelpTicket {
    std::int64_t Id = 0;
    std::string Subject;
    std::vector<std::string> Tags;
    std::vector<TicketEntry> Entries;
    bool HasNews = false; // has an unread reply

    bool IsAnswered() const { return !Entries.empty() && Entries.back().IsAnswer; }

    DESCRIBED(HelpTicket)
};

// POST Partners/HelpDesk/<step>: Articles, Tickets, Write or Read.
struct HelpDeskRequest {
    std::string Token; // identifies the player; empty until the help desk has sent one
    std::string Language;
    std::string Name;
    std::int64_t Ticket = 0; // the ticket of this step; 0 creates a new one
    std::string Subject;
    std::vector<std::string> Tags;
    std::string Text;
    std::string Report; // technical information about the game for the support staff

    DESCRIBED(HelpDeskRequest)
};

struct HelpDeskAnswer {
    std::string Token;
    std::vector<HelpArticle> Articles;
    std::vector<HelpTicket> Tickets; // newest first

    DESCRIBED(HelpDeskAnswer)
};

// The event that notifies a player of a reply.
struct TicketReplyEventDTO {
    std::int64_t Ticket = 0;

    DESCRIBED(TicketReplyEventDTO)
};

}
