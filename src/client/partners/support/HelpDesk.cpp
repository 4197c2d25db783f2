/*
 * Exchanges requests with the help desk through PartnerLink and holds the current visitor's
 * tickets. Start decides who is asking. LoadTickets, MarkRead and Write then go through Send,
 * which takes the tickets and the token from the answer and raises the events. Since a visitor can
 * change while a request is on its way, Send compares the visitor number before it stores
 * anything. LoadArticles goes its own way and changes no state.
 */
#include "client/partners/support/HelpDesk.h"

#include "base/core/Errors.h"
#include "base/core/Log.h"
#include "client/foundation/Service.h"
#include "client/language/IGlobalizationService.h"
#include "client/partners/PartnerLink.h"

#include <algorithm>

namespace tolvex {

namespace {

// Nothing when the desk didn't respond or the response is unreadable.
std::optional<HelpDeskAnswer> Read(const Json* answer) {
    if (!answer) return std::nullopt;
    try {
        return FromJson<HelpDeskAnswer>(*answer);
    } catch (const Error& error) {
        Log::w("The help desk's answer cannot be read: " + std::string(error.what()), LogGroup::Services);
        return std::nullopt;
    }
}

}

void HelpDesk::Start(const std::string& withToken) {
    // Two empty tokens don't count as the same visitor, so each start without a token clears the
    // tickets and drops the responses still on their way.
    if (!token.empty() && withToken == token) return; // the player's data was only loaded again
    token = withToken;
    tickets.clear();
    ++visitor;
    OnTicketsChanged();
}

bool HelpDesk::HasNews() const {
    return std::ranges::any_of(tickets, &HelpTicket::HasNews);
}

HelpDeskRequest HelpDesk::Request() const {
    HelpDeskRequest request;
    request.Token = token;
    request.Name = name;
    if (const auto* const speaking = Service::TryGet<IGlobalizationService>(); speaking && speaking->CurrentLanguage())
        request.Language = speaking->CurrentLanguage()->languageCode;
    return request;
}

void HelpDesk::Send(const std::string& step, const HelpDeskRequest& request, const Delegate<bool>& done) {
    // The visitor number is captured when the request leaves. If visitor 3 asks and Start makes it
    // 4, the answer finds 3 against 4 and reports false, so one player's tickets never appear for
    // another.
    PartnerLink::Ask("HelpDesk/" + step, ToJson(request), {this, [this, done, asker = visitor](const Json* json) {
                                                               const auto answer = Read(json);
                                                               // Each answer repeats the visitor's token.
                                                               if (!answer || answer->Token.empty() || asker != visitor)
                                                                   return done(false);
                                                               tickets = answer->Tickets;
                                                               // A new visitor has an empty token here and gets one
                                                               // with the first answer. Listeners of OnNewToken
                                                               // must store it, or the tickets can't be found
                                                               // later.
                                                               if (answer->Token != token) {
                                                                   token = answer->Token;
                                                                   OnNewToken(token);
                                                               }
                                                               OnTicketsChanged();
                                                               done(true);
                                                           }});
}

void HelpDesk::LoadArticles(const Delegate<const std::vector<HelpArticle>*>& done) const {
    HelpDeskRequest request = Request();
    request.Token.clear();
    PartnerLink::Ask("HelpDesk/Articles", ToJson(request), {this, [done](const Json* json) {
                                                                const auto answer = Read(json);
                                                                const bool isEmpty =
                                                                    !answer || answer->Articles.empty();
                                                                // The pointer leads into the local answer and is
                                                                // valid only during the call, so a receiver that
                                                                // needs the articles later must copy them. An empty
                                                                // list counts as a failure.
                                                                done(isEmpty ? nullptr : &answer->Articles);
                                                            }});
}

void HelpDesk::LoadTickets(const Delegate<bool>& done) {
    if (token.empty()) return done(true); // the player has never written
    Send("Tickets", Request(), done);
}

void HelpDesk::MarkRead(std::int64_t ticket) {
    const auto found = std::ranges::find(tickets, ticket, &HelpTicket::Id);
    // An unknown ticket, or one already read, costs no request.
    if (found == tickets.end() || !found->HasNews) return;
    // The mark is removed before the desk answers, so HasNews is right at once. OnTicketsChanged
    // follows only with the answer.
    found->HasNews = false;
    HelpDeskRequest request = Request();
    request.Ticket = ticket;
    Send("Read", request, {});
}

void HelpDesk::Write(const Letter& letter, const Delegate<bool>& done) {
    HelpDeskRequest request = Request();
    request.Ticket = letter.ticket;
    request.Subject = letter.subject;
    request.Tags = letter.tags;
    request.Text = letter.text;
    request.Report = letter.report;
    Send("Write", request, done);
}

}
