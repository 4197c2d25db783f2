#pragma once

#include "base/core/Event.h"
#include "shared/messages/HelpDesk.h"

#include <string>
#include <vector>

namespace tolvex {

// The help desk with its articles and the player's tickets. It identifies players by a token, which they get with their
// first ticket. Only this process stores it.
class HelpDesk : public Trackable {
public:
    Event<> OnTicketsChanged;
    Event<const std::string&> OnNewToken;

    // As the owner of this token, or as a new visitor without one.
    void Start(const std::string& withToken);
    void SetName(const std::string& value) { name = value; }

    const std::vector<HelpTicket>& Tickets() const { return tickets; }
    bool HasNews() const;
    // Callbacks are called once; with null or false when the desk doesn't respond.
    void LoadArticles(const Delegate<const std::vector<HelpArticle>*>& done) const;
    void LoadTickets(const Delegate<bool>& done);
    void MarkRead(std::int64_t ticket);

    // Opens a ticket, or is a reply to the one with this number.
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
    int visitor = 0; // responses for an earlier visitor are dropped
};

}
