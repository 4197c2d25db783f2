#pragma once

#include "base/core/Event.h"
#include "shared/messages/HelpDesk.h"

#include <string>
#include <vector>

namespace tolvex {

// The help desk with its articles and the player's tickets. It knows him by a token, which it gives him with his first
// ticket; only this process holds it.
class HelpDesk : public Trackable {
public:
    Event<> OnTicketsChanged;
    Event<const std::string&> OnNewToken;

    // As whoever has this token; as somebody new without one.
    void Start(const std::string& withToken);
    void SetName(const std::string& value) { name = value; }

    const std::vector<HelpTicket>& Tickets() const { return tickets; }
    bool HasNews() const;
    // Callbacks are called once, with false when the desk does not answer.
    void LoadArticles(const Delegate<const std::vector<HelpArticle>*>& done) const;
    void LoadTickets(const Delegate<bool>& done);
    void MarkRead(std::int64_t ticket);

    // What he writes opens a ticket, or goes to the one with this number.
    struct Letter {
        std::int64_t ticket = 0;
        std::string subject;
        std::vector<std::string> tags;
        std::string text;
        std::string report;
    };
    void Write(const Letter& letter, const Delegate<bool>& done);

private:
    HelpDeskRequest Request() const;
    void Send(const std::string& step, const HelpDeskRequest& request, const Delegate<bool>& done);

    std::string token;
    std::string name;
    std::vector<HelpTicket> tickets;
    int visitor = 0; // answers to an earlier one are dropped
};

}
