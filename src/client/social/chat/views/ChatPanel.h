#pragma once

#include "base/ui/ListRow.h"
#include "base/ui/Page.h"
#include "client/social/chat/IChatService.h"

#include <map>

namespace tolvex {

namespace ui {
class Button;
class ListView;
class TextInput;
}

// One channel with its messages and the text field. Unsent text stays with its channel.
class ChatPanel : public Component {
public:
    void Init(const ChatChannelPointer& channel);
    // Shows a loading state until there is a channel.
    void Await(const Delegate<ui::Page>& load);
    const ChatChannelPointer& Channel() const { return currentChannel; }
    // The player has tapped a message.
    Event<const ChatMessage&> OnClickedMessage;

    // Rebuilds the list and keeps the scroll position.
    void RefreshPanel();
    void ViewLatest();
    void InputChatData();
    // False while the panel is on a page beside the visible one.
    bool IsInView() const;
    void SaveChannelLastSeenDate();

    void Started() override;
    void Shown() override { SaveChannelLastSeenDate(); }
    void Frame() override;

    DESCRIBED(ChatPanel)

private:
    void Follow(bool follow);
    void MessageReceived(const ChatMessage& message);
    void RefreshUnseenIcon();
    void HandlePressed(ui::ListRow& row);

    Ref<ui::ListView> rows;
    Ref<SceneObject> writing; // hidden in channels where only the server writes
    Ref<ui::TextInput> textField;
    Ref<SceneObject> newMessages;

    ChatChannelPointer currentChannel;
    std::map<std::string, std::string> enteredTexts; // by channel
    bool hasNewMessages = false;
};

}
