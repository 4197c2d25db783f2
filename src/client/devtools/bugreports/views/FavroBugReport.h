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

// Lets testers write a card for the developers' task board from within the game, with a picture of what they saw and what the
// game logged. It is there for whoever has an account on the board; Ctrl+Alt+Space calls it.
class FavroBugReport {
public:
    struct Capture {
        std::string logs;
        std::string picture; // a PNG
    };
    // Empty when all went well, else what the tester reads.
    using Done = Delegate<std::string>;

    static bool IsActive();
    // Keeps the log and the picture of now and opens the panel.
    static void ShowFavroSendPanel();
    static void CreateCard(const std::string& name, const std::string& description, const Done& done);
    // What was captured when the panel was opened; a film in place of the picture, if there is one.
    static void AttachLogsToCard(const std::string& cardID, const Done& done);
    // Those of both boards, the newest first; nothing when they could not be read.
    static void GetAllCards(const Delegate<std::optional<std::vector<TaskCard>>>& done);
    static const TaskBoardSettings& Board();
};

// One card of the board.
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

    DESCRIBED(FavroBugReportPanel)

private:
    void ApplyFilterToCards();
    void ToggleReporting(bool reporting);
    void HandleDone(const std::string& what, const std::string& error);

    Ref<ui::TextInput> cardTitle;
    Ref<ui::TextInput> cardDescription;
    Ref<ui::TextInput> filterCards;
    Ref<SceneObject> writing;
    Ref<SceneObject> cardsPanel;
    Ref<ui::ListView> cardsGrid;
    Ref<SceneObject> attachToCardButton;
    std::optional<std::vector<TaskCard>> favroCards; // nothing until they came
    std::int64_t currentlySelectedCard = 0;
    bool isReporting = false;
};

}
