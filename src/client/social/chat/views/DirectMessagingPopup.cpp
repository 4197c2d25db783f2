/*
 * Runs a private chat between the player and the user whose ID the popup was opened with. Refresh
 * derives the channel's ID from both users, shows the channel the client has or a new one, and
 * then loads the history, which comes back through ShowChannel. The person's data comes from the
 * friends or the channel, or else from a server request. Answers can arrive after the popup has
 * moved on to another user, so they are compared with channelID or Subject() first. Hidden removes
 * the subscriptions that Refresh made.
 */
#include "client/social/chat/views/DirectMessagingPopup.h"

#include "base/ui/Label.h"
#include "client/foundation/Service.h"
#include "client/link/Ask.h"
#include "client/player/DisplayTexts.h"
#include "client/player/UserController.h"
#include "client/player/UserSocials.h"
#include "client/screens/NotificationManager.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/social/UnreadMessages.h"
#include "client/social/chat/LastSeenChatMessagesPrefsSaveData.h"
#include "client/social/chat/views/ChatPanel.h"
#include "client/social/profiles/Screens.h"
#include "client/social/widgets/PersonInLight.h"
#include "shared/messages/ManagerProfile.h"
#include "shared/messages/Operations.h"
#include "shared/rules/UserHelper.h"
#include "texts/Popups.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(DirectMessagingPopup, PopupPanel) {
    FIELDS(header, chatPanel, person);
    HANDLERS(OnBlockClicked, OnProfile);
}

// Loads the whole history: the client has only the messages that arrived by themselves.
void DirectMessagingPopup::Refresh() {
    auto& chat = Service::Get<IChatService>();
    // Frees the block button again, which stays locked after a successful block.
    spamlock = false;
    channelID = UserHelper::GenerateUserChannelId(UserController::CurrentOrLastUserID(), Subject());
    // Removing before adding keeps a single subscription when Refresh runs again without Hidden in
    // between.
    ScreensManager::Instance().currentScreenChanged -= {this, &DirectMessagingPopup::OnScreenChange};
    ScreensManager::Instance().currentScreenChanged += {this, &DirectMessagingPopup::OnScreenChange};
    chat.OnReceivePrivateMessage -= {this, &DirectMessagingPopup::HandleHeard};
    chat.OnReceivePrivateMessage += {this, &DirectMessagingPopup::HandleHeard};
    auto channel = chat.GetChannel(channelID);
    // Makes sure that the service has a channel under this ID before LoadPerson, because
    // KnownPerson uses it without a null check.
    if (!channel) channel = chat.CreateNewPrivateChannel(channelID, Subject());
    ShowChannel(channel);
    LoadPerson();
    chat.LoadPrivateChannelWithAllMessages(Subject(), channelID, {this, &DirectMessagingPopup::ShowChannel});
}

void DirectMessagingPopup::ShowChannel(const ChatChannelPointer& channel) {
    if (!channel || channel->Id() != channelID) return;
    // The same channel object isn't set up twice. The panel already follows its HistoryChanged
    // event, so loaded messages appear without Init.
    if (chatPanel->Channel() != channel) chatPanel->Init(channel);
    MarkLastSeenMessage();
}

// The data of friends and of users with a private channel is loaded already.
Record<FriendDTO> DirectMessagingPopup::KnownPerson() const {
    // A friend without loaded Info is passed over, and the channel's data is used instead. That
    // may be null too, so callers check the result.
    for (const auto& relation : UserController::UserSocials().FriendsRelations())
        if (relation->UserId == Subject() && relation->Info) return relation->Info;
    return Service::Get<IChatService>().GetChannel(channelID)->ReceiverData();
}

// Shows the other user as online, because they have just written.
void DirectMessagingPopup::HandleHeard() {
    if (const auto known = KnownPerson()) ShowPerson(*known, true);
}

void DirectMessagingPopup::ShowPerson(const FriendDTO& info, bool showsLastVisit) {
    header->SetText(
        Screens_Popup_DirectMessagingPopup::Header(ui::Markup::Escape(Util::UppercaseFirst(info.ManagerName))));
    person->Show(info, showsLastVisit);
}

void DirectMessagingPopup::LoadPerson() {
    if (const auto known = KnownPerson()) return ShowPerson(*known, true);
    // Clears the previous user's name and picture, which would otherwise stay during the request
    // and after a silent failure.
    header->SetText("");
    person->Hide();
    ManagerProfileInfoRequest request;
    request.UserId = Subject();
    Ask(Operations::ManagerProfileInfoOp, request,
        {.answered = {this, &DirectMessagingPopup::ShowProfile}, .failure = Failure::IsSilent});
}

void DirectMessagingPopup::ShowProfile(const ManagerProfileInfoResponse& response) {
    for (const auto& profile : response.ManagerProfileInfos) {
        if (profile->UserId != Subject()) continue;
        FriendDTO shown{.GymName = profile->GymName,
                        .ManagerName = profile->ManagerName,
                        .SelectedAvatarId = profile->SelectedAvatarId,
                        .TeamId = profile->TeamId,
                        .Country = profile->Nationality,
                        .ManagerScore = profile->Trophies};
        shown.TeamTag = profile->TeamTag;
        // The copied fields hold no last visit, so it isn't shown.
        ShowPerson(shown, false);
    }
}

void DirectMessagingPopup::MarkLastSeenMessage() {
    Service::Get<IChatService>().LastSeenMessages().MarkSeen(channelID);
    UnreadMessages::Instance().MarkRead(channelID);
    NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::NewPrivateMessages);
}

void DirectMessagingPopup::Hidden() {
    ScreensManager::Instance().currentScreenChanged -= {this, &DirectMessagingPopup::OnScreenChange};
    // The popup can be hidden when the chat service is already gone.
    if (auto* const chat = Service::TryGet<IChatService>())
        chat->OnReceivePrivateMessage -= {this, &DirectMessagingPopup::HandleHeard};
    // The ID is empty if Refresh has never run, and without user data there is nobody to mark the
    // messages for.
    if (!channelID.empty() && UserController::HasUserData()) MarkLastSeenMessage();
    PopupPanel::Hidden();
}

void DirectMessagingPopup::OnScreenChange(VekScreen_Type) {
    Hide();
}

void DirectMessagingPopup::OnProfile() {
    PopupSystem::Instance().Show(Popups::ManagerProfile, Subject());
}

void DirectMessagingPopup::OnBlockClicked() {
    // The exchange returns the old value, so the first tap gets false and goes on, while further
    // taps get true and stop. A failure unlocks the button, and success closes the popup.
    if (std::exchange(spamlock, true)) return;
    const auto failed = [this](std::int16_t code) {
        spamlock = false;
        OperationErrorHandler::SimpleMessageShowPopup(code);
    };
    Service::Get<IChatService>().AddIgnoredUser(Subject(), {this, &DirectMessagingPopup::Hide}, {this, failed});
}

}
