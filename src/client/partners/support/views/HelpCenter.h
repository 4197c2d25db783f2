#pragma once

#include "base/ui/ListRow.h"
#include "base/ui/Page.h"
#include "client/partners/support/HelpDesk.h"
#include "client/partners/support/views/HelpWindows.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

namespace ui {
class Button;
class Label;
class ListView;
class TextInput;
class Toggle;
}

// An article, or one of the player's tickets.
struct HelpTopic {
    std::int64_t Id = 0;
    std::string title;
    std::string note;
    bool hasNews = false;
};

class HelpTopicRow : public ui::RowOf<HelpTopic> {
public:
    void Fill(const HelpTopic& topic) override;
    DESCRIBED(HelpTopicRow)

private:
    Ref<ui::Label> title;
    Ref<ui::Label> note;
    Ref<SceneObject> dot;
};

// A message from the player or the help desk.
class HelpEntryRow : public ui::RowOf<TicketEntry> {
public:
    void Fill(const TicketEntry& entry) override;
    DESCRIBED(HelpEntryRow)

private:
    Ref<SceneObject> answer;
    Ref<ui::Label> answerText;
    Ref<ui::Label> answerTime;
    Ref<SceneObject> question;
    Ref<ui::Label> questionText;
    Ref<ui::Label> questionTime;
};

// The help desk, which covers the whole game: articles and the player's tickets on the left, the text to read or write
// on the right.
class HelpCenter : public PopupOf<HelpCenterVisit> {
public:
    void Created() override;
    void Refresh() override;

    void TabChanged();
    void AskPlayers(); // on the game's pages on other sites
    void WritePressed();
    void SendPressed();
    void AddPressed();
    void CheckLetter();
    DESCRIBED(HelpCenter)

private:
    enum class Side : std::uint8_t { Nothing, Article, Ticket, Letter };
    void ShowSide(Side side);
    void ShowTopics();
    void Reload();
    void LoadArticles(ui::Page page);
    void LoadTickets(ui::Page page);
    std::vector<HelpTopic> ArticleTopics() const;
    std::vector<HelpTopic> TicketTopics() const;
    void HandleTopic(ui::ListRow& row);
    void ShowArticle(std::int64_t number);
    void ShowTicket(std::int64_t id);
    void HandleTicketsChanged();
    void HandleSent(bool succeeded);
    bool IsAtTickets() const;
    HelpDesk& Desk() const { return *Subject().desk; }

    Ref<ui::Toggle> articlesTab;
    Ref<ui::Toggle> ticketsTab;
    Ref<SceneObject> ticketsDot;
    Ref<ui::ListView> topics;
    Ref<ui::Label> headline;
    Ref<SceneObject> article;
    Ref<ui::Label> articleText;
    Ref<SceneObject> talk;
    Ref<ui::ListView> entries;
    Ref<ui::TextInput> addition;
    Ref<SceneObject> letter;
    Ref<ui::TextInput> letterText;
    Ref<SceneObject> space; // keeps the buttons at the bottom while no text is open
    Ref<SceneObject> buttons;
    Ref<SceneObject> write;
    Ref<SceneObject> askPlayers;
    Ref<ui::Button> send;

    std::vector<HelpArticle> articles;
    std::int64_t openTicket = 0;
    bool isSending = false;
};

}
