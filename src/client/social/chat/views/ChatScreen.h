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
class ScrollView;
}

// Where many talk: a tab for each channel that is open to the player, and beside them the one whom he has tapped.
class ChatScreen : public VekScreen {
public:
    void Init() override;
    void RefreshScreen() override;
    void Shown() override { MarkRead(); }
    void Destroyed() override;
    ChatChannelPointer ShownChannel() const;

    void OnProfile();
    void OnMessage();
    void OnIgnore();
    void OnReport();

    DESCRIBED(ChatScreen)

private:
    void JoinChannels();
    void Join(ui::Page page);
    void OnChannelsJoined(const std::vector<ChatChannelPointer>& joined);
    void OnChannelTab(TabElement& tab);
    void ChangeChannel(const ChatChannelPointer& channel);
    void OnClickedMessage(const ChatMessage& message);
    void IgnoredUsersUpdated();
    void MarkRead();
    void ShowUnread();

    Ref<ui::ScrollView> channelBar; // more than fit
    Ref<TabsPanel> tabs;
    Ref<ChatPanel> chatPanel;
    Ref<PersonInLight> person;
    Ref<SceneObject> actions;
    Ref<SceneObject> reportButton;
    Ref<ui::Label> yourID;

    std::vector<IChatService::ChannelTitle> channels; // by tab
    std::optional<ui::Page> waiting;                  // for the channels; without them the player can ask again
    std::shared_ptr<const ChatUser> selectedUser;
};

}
