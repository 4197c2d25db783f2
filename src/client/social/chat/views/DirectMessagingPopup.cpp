#include "client/social/chat/views/DirectMessagingPopup.h"

#include "client/foundation/Service.h"
#include "client/link/OperationErrorHandler.h"
#include "client/player/UserController.h"
#include "client/screens/NotificationManager.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/social/chat/LastSeenChatMessagesPrefsSaveData.h"
#include "client/social/chat/views/ChatPanel.h"
#include "client/social/widgets/PersonInLight.h"
#include "shared/rules/UserHelper.h"

namespace tolvex {

DESCRIBE(DirectMessagingPopup) {
    d.Base<PopupPanel>()
        .Field("chatPanel", &DirectMessagingPopup::chatPanel)
        .Field("person", &DirectMessagingPopup::person)
        .Handler("OnBlockClicked", &DirectMessagingPopup::OnBlockClicked)
        .Handler("OnProfile", &DirectMessagingPopup::OnProfile);
}

// Of a talk that has begun, the server knows more than what has come by itself.
void DirectMessagingPopup::Refresh() {
    auto& chat = Service::Get<IChatService>();
    spamlock = false;
    channelID = UserHelper::GenerateUserChannelId(UserController::CurrentOrLastUserID(), Subject().userId);
    ScreensManager::Instance().currentScreenChanged -= {this, &DirectMessagingPopup::OnScreenChange};
    ScreensManager::Instance().currentScreenChanged += {this, &DirectMessagingPopup::OnScreenChange};
    auto channel = chat.GetChannel(channelID);
    if (!channel) channel = chat.CreateNewPrivateChannel(channelID, Subject().userId);
    ShowChannel(channel);
    ShowPerson();
    chat.LoadPrivateChannelWithAllMessages(Subject().userId, channelID, {this, &DirectMessagingPopup::ShowChannel});
}

void DirectMessagingPopup::ShowChannel(const ChatChannelPointer& channel) {
    if (!channel || channel->Id() != channelID) return;
    if (chatPanel->Channel() != channel) chatPanel->Init(channel);
    MarkLastSeenMessage();
}

void DirectMessagingPopup::ShowPerson() {
    auto& chat = Service::Get<IChatService>();
    const auto channel = chat.GetChannel(channelID);
    const auto known = Subject().info ? Subject().info : channel->ReceiverData();
    if (known) return person->Show(*known, true);
    FriendDTO shown{.ManagerName = Subject().name};
    if (const auto user = chat.GetUser(Subject().userId)) {
        shown.GymName = user->GymName;
        shown.SelectedAvatarId = user->SelectedAvatarId;
    }
    person->Show(shown, false);
}

void DirectMessagingPopup::MarkLastSeenMessage() {
    Service::Get<IChatService>().LastSeenMessages().MarkSeen(channelID);
    NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::NewPrivateMessages);
}

void DirectMessagingPopup::Hidden() {
    ScreensManager::Instance().currentScreenChanged -= {this, &DirectMessagingPopup::OnScreenChange};
    if (!channelID.empty() && UserController::HasUserData()) MarkLastSeenMessage();
    PopupPanel::Hidden();
}

void DirectMessagingPopup::OnScreenChange(VekScreen_Type) {
    Hide();
}

void DirectMessagingPopup::OnProfile() {
    PopupSystem::Instance().Show("ManagerProfile", Subject().userId);
}

void DirectMessagingPopup::OnBlockClicked() {
    if (std::exchange(spamlock, true)) return;
    const auto failed = [this](std::int16_t code) {
        spamlock = false;
        OperationErrorHandler::SimpleMessageShowPopup(code);
    };
    Service::Get<IChatService>().AddIgnoredUser(Subject().userId, {this, &DirectMessagingPopup::Hide}, {this, failed});
}

}
