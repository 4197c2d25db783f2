/*
 * Runs the help desk window: a list of articles or tickets, and beside it an article, a ticket's
 * conversation or a form for a new letter. Refresh resets the window for a visit, ShowTopics fills
 * the list, and ShowSide switches the parts beside it. Tickets are read from the desk and redrawn
 * when it reports a change, while articles are kept here once loaded. openTicket holds the ticket
 * on view, with 0 for none, and isSending keeps a second press from sending a message twice.
 */
#include "client/partners/support/views/HelpCenter.h"

#include "base/core/CustomDate.h"
#include "base/core/Files.h"
#include "base/core/Text.h"
#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Markup.h"
#include "base/ui/TextInput.h"
#include "base/ui/Toggle.h"
#include "client/hub/Screens.h"
#include "client/partners/support/Screens.h"
#include "client/player/DisplayTexts.h"
#include "client/player/UserController.h"
#include "client/screens/PopupSystem.h"
#include "texts/Social.h"
#include "texts/Support.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(HelpTopicRow, ui::ListRow) {
    FIELDS(title, note, dot);
}
DESCRIBE(HelpEntryRow, ui::ListRow) {
    FIELDS(answer, answerText, answerTime, question, questionText, questionTime);
}
DESCRIBE(HelpCenter, PopupPanel) {
    FIELDS(articlesTab, ticketsTab, ticketsDot, topics, headline, article, articleText, talk, entries, addition, letter,
           letterText, space, buttons, write, askPlayers, send);
    HANDLERS(TabChanged, AskPlayers, WritePressed, SendPressed, AddPressed);
}

namespace {

// The lower limit of 1 covers an entry as new as the server's clock or ahead of it: a time 5 later
// than now gives -5, which becomes 1.
std::string TimeAgo(std::int32_t time) {
    const std::int32_t passed = std::max(CustomDate::ToCustomDate(CustomDate::ServerNow()) - time, 1);
    return Screens_Chat::timeAgo(Util::IntToTimeString(passed, 1));
}

}

void ShowHelpCenter(const HelpCenterVisit& visit) {
    // If the window can't be shown, onClose runs here at once, so a caller that waits for the end
    // of the visit still gets it.
    if (!PopupSystem::Instance().Show(Popups::HelpCenter, visit, visit.onClose)) visit.onClose();
}

std::shared_ptr<const void> CoverForSupport() {
    return PopupSystem::Instance().CoverWithLoading();
}

void HelpTopicRow::Fill(const HelpTopic& topic) {
    title->SetText(ui::Markup::Escape(topic.title));
    note->SetText(topic.note);
    note->Object().SetActive(!topic.note.empty());
    dot->SetActive(topic.hasNews);
}

void HelpEntryRow::Fill(const TicketEntry& entry) {
    answer->SetActive(entry.IsAnswer);
    question->SetActive(!entry.IsAnswer);
    (entry.IsAnswer ? answerText : questionText)->SetText(ui::Markup::Escape(entry.Text));
    answerTime->SetText(Support_Desk::Answered.Text() + " · " + TimeAgo(entry.Time));
    questionTime->SetText(TimeAgo(entry.Time));
}

void HelpCenter::Created() {
    topics->OnPressed += {this, &HelpCenter::HandleTopic};
    topics->WhenPulled({this, &HelpCenter::Reload});
    letterText->onChange += {this, &HelpCenter::CheckLetter};
    addition->onSubmit += {this, &HelpCenter::AddPressed};
}

void HelpCenter::Refresh() {
    isSending = false;
    askPlayers->SetActive(UserController::HasUserData()); // players who can't log in can't take part there yet
    addition->SetValue("");
    openTicket = 0;
    articles.clear();
    // Removing the handler first keeps a second visit from adding it twice.
    Desk().OnTicketsChanged -= {this, &HelpCenter::HandleTicketsChanged};
    Desk().OnTicketsChanged += {this, &HelpCenter::HandleTicketsChanged};
    Desk().LoadTickets({});
    (Subject().showsTickets ? ticketsTab : articlesTab)->SetValueSilently(true);
    ShowSide(Side::Nothing);
    topics->Clear();
    ShowTopics();
    // Must come after ShowSide(Side::Nothing), which would hide the letter again.
    if (Subject().reportsPlayer) WritePressed();
}

bool HelpCenter::IsAtTickets() const {
    return ticketsTab->Value();
}

// Derives the state of the parts from the side and the kind of visit. Side::Nothing in an ordinary
// visit turns space, buttons and write on and send off; with showsTickets, buttons and write are
// off as well.
void HelpCenter::ShowSide(Side side) {
    headline->Object().SetActive(side != Side::Nothing);
    article->SetActive(side == Side::Article);
    talk->SetActive(side == Side::Ticket);
    letter->SetActive(side == Side::Letter);
    write->SetActive(side != Side::Letter && !Subject().showsTickets);
    send->Object().SetActive(side == Side::Letter);
    space->SetActive(side == Side::Nothing);
    buttons->SetActive(side == Side::Letter || !Subject().showsTickets);
    // Forgetting the ticket here keeps HandleTicketsChanged from bringing it back over an article
    // or a letter.
    if (side != Side::Ticket) openTicket = 0;
    if (side == Side::Letter || side == Side::Nothing) topics->Choose(0);
}

// The list

void HelpCenter::TabChanged() {
    topics->Clear();
    ShowTopics();
}

void HelpCenter::ShowTopics() {
    ticketsDot->SetActive(Desk().HasNews());
    if (IsAtTickets())
        topics->Show(TicketTopics());
    else if (articles.empty())
        topics->Show({this, &HelpCenter::LoadArticles});
    else
        topics->Show(ArticleTopics());
}

void HelpCenter::Reload() {
    topics->Clear();
    topics->Show({this, IsAtTickets() ? &HelpCenter::LoadTickets : &HelpCenter::LoadArticles});
}

void HelpCenter::LoadArticles(ui::Page page) {
    Desk().LoadArticles({this, [this, page](const std::vector<HelpArticle>* given) {
                             // A null list means that the load failed; articles from an earlier
                             // load then stay as they are.
                             if (!given) return page.Fail();
                             articles = *given;
                             page.Add(ArticleTopics(), static_cast<int>(articles.size()));
                         }});
}

void HelpCenter::LoadTickets(ui::Page page) {
    Desk().LoadTickets({this, [this, page](bool succeeded) {
                            if (!succeeded) return page.Fail();
                            const std::vector<HelpTopic> shown = TicketTopics();
                            // Counts the topics, not the tickets, because TicketTopics leaves out
                            // tickets without entries: 3 tickets with one empty give 2.
                            page.Add(shown, static_cast<int>(shown.size()));
                        }});
}

// The Id is the index plus 1, which keeps 0 free for no choice. The third article has index 2 and
// Id 3, and ShowArticle subtracts the 1 again.
std::vector<HelpTopic> HelpCenter::ArticleTopics() const {
    std::vector<HelpTopic> shown;
    for (std::size_t i = 0; i < articles.size(); ++i)
        shown.push_back({.Id = static_cast<std::int64_t>(i) + 1, .title = articles[i].Title});
    return shown;
}

// A ticket without entries is skipped, since front and back need at least one. The first entry
// gives the title, the last one the time in the note.
std::vector<HelpTopic> HelpCenter::TicketTopics() const {
    std::vector<HelpTopic> shown;
    for (const HelpTicket& ticket : Desk().Tickets())
        if (!ticket.Entries.empty())
            shown.push_back({.Id = ticket.Id,
                             .title = ticket.Entries.front().Text,
                             .note = (ticket.IsAnswered() ? Support_Desk::Answered : Support_Desk::Waiting).Text() +
                                     " · " + TimeAgo(ticket.Entries.back().Time),
                             .hasNews = ticket.HasNews});
    return shown;
}

void HelpCenter::HandleTicketsChanged() {
    // The handler stays subscribed after the window closes, so a change may arrive while it is
    // hidden.
    if (!IsActive()) return;
    ShowTopics();
    if (openTicket != 0) ShowTicket(openTicket);
    // A player who comes for an answer sees it at once.
    const auto& tickets = Desk().Tickets();
    // If the open ticket is gone, ShowTicket above has set openTicket to 0, so an unread ticket
    // can take its place in the same pass.
    const auto news = std::ranges::find_if(tickets, &HelpTicket::HasNews);
    if (Subject().showsTickets && openTicket == 0 && news != tickets.end()) ShowTicket(news->Id);
}

void HelpCenter::HandleTopic(ui::ListRow& row) {
    if (IsAtTickets())
        ShowTicket(row.Id());
    else
        ShowArticle(row.Id());
}

// Reading

void HelpCenter::ShowArticle(std::int64_t number) {
    // at throws for a number outside the list, including 0, which wraps to a huge index.
    const HelpArticle& shown = articles.at(static_cast<std::size_t>(number - 1));
    ShowSide(Side::Article);
    topics->Choose(number);
    headline->SetText(ui::Markup::Escape(shown.Title));
    articleText->SetText(ui::Markup::Escape(Text::Replace(shown.Text, "\n", "\n\n")));
}

void HelpCenter::ShowTicket(std::int64_t id) {
    const auto& tickets = Desk().Tickets();
    const auto ticket = std::ranges::find(tickets, id, &HelpTicket::Id);
    if (ticket == tickets.end()) return ShowSide(Side::Nothing);
    // Compared before openTicket changes: another ticket starts with an empty list, while a
    // refresh of the same one updates the rows already there.
    if (openTicket != id) entries->Clear();
    ShowSide(Side::Ticket);
    openTicket = id;
    topics->Choose(id);
    headline->SetText(Support_Desk::Requests);
    entries->Show(ticket->Entries);
    Desk().MarkRead(id);
}

// Writing

void HelpCenter::AskPlayers() {
    PopupSystem::Instance().Show(Popups::SocialMediaSignPopup);
}

void HelpCenter::WritePressed() {
    ShowSide(Side::Letter);
    headline->SetText(Subject().reportsPlayer ? Support_Articles_Report::Title : Support_Desk::Write);
    CheckLetter();
}

void HelpCenter::CheckLetter() {
    send->SetInteractable(!isSending && !Text::IsBlank(letterText->Value()));
}

void HelpCenter::SendPressed() {
    if (std::exchange(isSending, true)) return;
    CheckLetter();
    // The report is read from disk now. A missing or unreadable file gives an empty string, so the
    // letter goes out without it. The captured cover blocks the game for as long as the callback
    // exists.
    Desk().Write({.subject = Subject().subject,
                  .tags = Subject().tags,
                  .text = std::string(Text::Trim(letterText->Value())),
                  .report = Files::Read(Subject().report).value_or("")},
                 {this, [this, cover = PopupSystem::Instance().CoverWithLoading()](bool succeeded) {
                      HandleSent(succeeded);
                      if (!succeeded) return;
                      letterText->SetValue("");
                      ticketsTab->SetValue(true);
                      if (!Desk().Tickets().empty()) ShowTicket(Desk().Tickets().front().Id);
                      PopupSystem::Instance().ShowMessagePopup(Support_Desk::Sent);
                  }});
}

void HelpCenter::AddPressed() {
    const std::string text(Text::Trim(addition->Value()));
    // The test for empty text comes first. The other order would set isSending without a request
    // whose response resets it.
    if (text.empty() || std::exchange(isSending, true)) return;
    Desk().Write({.ticket = openTicket, .text = text}, {this, [this](bool succeeded) {
                                                            HandleSent(succeeded);
                                                            if (succeeded) addition->SetValue("");
                                                        }});
}

// The text stays in the form until the desk has received it, even if the player closes the window.
void HelpCenter::HandleSent(bool succeeded) {
    // Must come before CheckLetter, which reads the flag to enable the button.
    isSending = false;
    CheckLetter();
    if (!succeeded) PopupSystem::Instance().ShowMessagePopup(Support_Desk::Closed);
}

}
