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

// One channel: what was said in it, and the player's next words. What he has not sent yet stays in its channel.
class ChatPanel : public Component {
public:
    void Init(const ChatChannelPointer& channel);
    // Until there is a channel.
    void Await(const Delegate<ui::Page>& load);
    const ChatChannelPointer& Channel() const { return currentChannel; }
    // A tap on what somebody wrote.
    Event<const ChatMessage&> OnClickedMessage;

    // Shows what it holds anew, where the player was.
    void RefreshPanel();
    void ViewLatest();
    void InputChatData();
    // Beside the page in the middle it is there, too, but the player does not see it.
    bool IsInView() const;
    void SaveChannelLastSeenDate();

    void Started() override;
    void Shown() override { SaveChannelLastSeenDate(); }
    void Destroyed() override;
    void Frame() override;

    DESCRIBED(ChatPanel)

private:
    void Follow(bool follow);
    void MessageReceived(const ChatMessage& message);
    void RefreshUnseenIcon();
    void HandlePressed(ui::ListRow& row);

    Ref<ui::ListView> rows;
    Ref<SceneObject> writing; // hidden where nobody but the server writes
    Ref<ui::TextInput> textField;
    Ref<SceneObject> newMessages;

    ChatChannelPointer currentChannel;
    std::map<std::string, std::string> enteredTexts; // by channel
    bool hasNewMessages = false;
};

}
