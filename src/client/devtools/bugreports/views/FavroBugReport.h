#pragma once

#include "base/ui/ListRow.h"
#include "client/devtools/bugreports/FavroAPI.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

namespace ui {
class Label;
class ListView;
class TextInput;
}

// Lets testers create a card on the developers' task board from within the game, with a screenshot and the log. Only
// for testers with an account on the board; Ctrl+Alt+Space opens it.
class FavroBugReport {
public:
    struct Capture {
        std::string logs;
        std::string picture; // PNG data
    };
    // Gets an empty text on success, or an error message for the tester.
    using Done = Delegate<std::string>;

    static bool IsActive();
    // Captures the current log and a screenshot, and opens the panel.
    static void ShowFavroSendPanel();
    static void CreateCard(const std::string& name, const std::string& description, const Done& done);
    // Attaches what was captured when the panel was opened; a recording replaces the screenshot, if there is one.
    static void AttachLogsToCard(const std::string& cardID, const Done& done);
    // The cards of both boards, the newest first; nullopt on failure.
    static void GetAllCards(const Delegate<std::optional<std::vector<TaskCard>>>& done);
    static const TaskBoardSettings& Board();
};

// A card of the board.
class FavroCardElement : public ui::RowOf<TaskCard> {
public:
    void Fill(const TaskCard& card) override;

    DESCRIBED(FavroCardElement)

private:
    Ref<ui::Label> cardIDLabel;
    Ref<ui::Label> cardNameLabel;
};

class FavroBugReportPanel : public PopupPanel {
public:
    void Created() override;
    void Refresh() override;

    void OnReport();
    void OnAttachLogs();
    void OnAttachLogToCard();
    void OnCloseAttachToLogsPanel();
    void OnFilterUpdatedValue();
    void OnClearFilter();

    DESCRIBED(FavroBugReportPanel)

private:
    void ApplyFilterToCards();
    void HandleDone(const std::string& what, const std::string& error);

    Ref<ui::TextInput> cardTitle;
    Ref<ui::TextInput> cardDescription;
    Ref<ui::TextInput> filterCards;
    Ref<SceneObject> writing;
    Ref<SceneObject> cardsPanel;
    Ref<ui::ListView> cardsGrid;
    Ref<SceneObject> attachToCardButton;
    std::optional<std::vector<TaskCard>> favroCards; // nullopt until they are loaded
    std::int64_t currentlySelectedCard = 0;
    std::shared_ptr<const void> reporting; // a loading cover
};

}
