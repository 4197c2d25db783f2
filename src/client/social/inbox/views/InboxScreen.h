#pragma once

#include "base/ui/Page.h"
#include "client/screens/views/VekScreen.h"
#include "client/social/inbox/InboxController.h"

namespace tolvex {

class MessageView;
namespace ui {
class ListRow;
class ListView;
}

// The player's letters, with the open one beside the list.
class InboxScreen : public VekScreen {
public:
    void RefreshScreen() override;
    void Hidden() override;

    void ClaimClicked();
    void OnAccept();
    void OnDeny();
    void OnConnect();

    DESCRIBED(InboxScreen)

private:
    void Load(ui::Page page);
    void HandleLoaded(bool succeeded);
    void GetNewMessage(const InboxMessagePointer& message);
    void MessagePressed(ui::ListRow& row);
    void OpenMessage(const InboxMessagePointer& message);
    void Show(const InboxMessagePointer& message);
    void ShowFirst();
    void DropAnswered();
    void ClaimMessage(std::int64_t id);

    Ref<ui::ListView> listView;
    Ref<MessageView> messageView;
    std::vector<InboxMessagePointer> shown;
    std::optional<std::int64_t> linked; // the letter that a link opened stays at the top, also when the player returns
};

}
