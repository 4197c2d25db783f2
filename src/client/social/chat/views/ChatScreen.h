#pragma once

#include "base/ui/Page.h"
#include "client/screens/views/VekScreen.h"
#include "client/social/chat/IChatService.h"

#include <optional>

namespace tolvex {

class ChatPanel;
class PersonInLight;
class TabElement;
class TabsPanel;
namespace ui {
class Button;
class Label;
}

// The public chat: a tab for each channel that the player can join, and beside them the selected user.
class ChatScreen : public VekScreen {
public:
    void Init() override;
    void RefreshScreen() override;
    void Shown() override { MarkRead(); }
    ChatChannelPointer ShownChannel() const;

    void OnProfile();
    void OnMessage();
    void OnIgnore();
    void OnReport();

    DESCRIBED(ChatScreen)

private:
    void JoinChannels();
    void ListChannels();
    void HandleTeamChanged();
    void Join();
    void OnChannelsJoined(const std::vector<ChatChannelPointer>& joined);
    void OnChannelTab(TabElement& tab);
    void ChangeChannel(const ChatChannelPointer& channel);
    void ShowTabOf(const std::string& channel);
    void OnClickedMessage(const ChatMessage& message);
    void ShowNobody();
    void IgnoredUsersUpdated();
    void MarkRead();
    void ShowUnread();

    Ref<TabsPanel> tabs;
    Ref<ChatPanel> chatPanel;
    Ref<PersonInLight> person;
    Ref<SceneObject> actions;
    Ref<SceneObject> reportButton;
    Ref<ui::Button> ignoreButton;
    Ref<SceneObject> messageButton;
    Ref<ui::Label> yourID;

    std::vector<IChatService::ChannelTitle> channels; // by tab
    std::optional<ui::Page> waiting;                  // for the channels; on failure the player can try again
    std::shared_ptr<const ChatUser> selectedUser;
};

}
