/*
 * Declares the popup that binds a ChatPanel to one private channel and shows the other user beside
 * it.
 */
#pragma once

#include "client/screens/Screen.h"
#include "client/screens/views/PopupPanel.h"
#include "client/social/chat/IChatService.h"

namespace tolvex {

class ChatPanel;
class PersonInLight;
struct ManagerProfileInfoResponse;
namespace ui {
class Label;
}

// A private chat with the manager of this ID. It closes when the player opens another screen.
class DirectMessagingPopup : public PopupOf<std::int64_t> {
public:
    void Refresh() override;
    void Hidden() override;

    void OnBlockClicked();
    void OnProfile();

    DESCRIBED(DirectMessagingPopup)

private:
    void ShowChannel(const ChatChannelPointer& channel);
    // Null when neither the friends nor the channel have the data.
    Record<FriendDTO> KnownPerson() const;
    void HandleHeard();
    void LoadPerson();
    void ShowPerson(const FriendDTO& info, bool showsLastVisit);
    void ShowProfile(const ManagerProfileInfoResponse& response);
    void OnScreenChange(VekScreen_Type screen);
    void MarkLastSeenMessage();

    Ref<ui::Label> header;
    Ref<ChatPanel> chatPanel;
    Ref<PersonInLight> person;

    // Empty until the first Refresh. ShowChannel drops channels with another ID.
    std::string channelID;
    // True from a tap on block until it fails or Refresh runs.
    bool spamlock = false;
};

}
