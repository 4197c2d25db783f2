#pragma once

#include "client/screens/VekScreen_Type.h"
#include "client/screens/views/PopupPanel.h"
#include "client/social/FriendContact.h"
#include "client/social/chat/IChatService.h"

namespace tolvex {

class ChatPanel;
class PersonInLight;

// A talk of two. It closes when the player goes elsewhere.
class DirectMessagingPopup : public PopupOf<FriendContact> {
public:
    void Refresh() override;
    void Hidden() override;

    void OnBlockClicked();
    void OnProfile();

    DESCRIBED(DirectMessagingPopup)

private:
    void ShowChannel(const ChatChannelPointer& channel);
    void ShowPerson();
    void OnScreenChange(VekScreen_Type screen);
    void MarkLastSeenMessage();

    Ref<ChatPanel> chatPanel;
    Ref<PersonInLight> person;

    std::string channelID;
    bool spamlock = false;
};

}
