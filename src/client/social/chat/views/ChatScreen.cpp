/*
 * Runs the public chat page, with channel tabs, a ChatPanel and the user whose message was
 * selected. Init waits for the team's data if needed, then JoinChannels lists the channels and
 * asks the service to join them. The answer arrives in OnChannelsJoined, which opens the first
 * channel. Joins, tab taps and team changes all switch through ChangeChannel, which updates the
 * panel, the read marks, the tabs and the person. A tab's ID is the index of its channel in the
 * channels list, so both have to change together.
 */
#include "client/social/chat/views/ChatScreen.h"

#include "base/core/Log.h"
#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "client/device/diagnostics/ReportHooks.h"
#include "client/foundation/Constant.h"
#include "client/foundation/Service.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/link/OperationErrorHandler.h"
#include "client/partners/ICRMService.h"
#include "client/player/UserController.h"
#include "client/player/UserTeam.h"
#include "client/screens/NotificationManager.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/social/UnreadMessages.h"
#include "client/social/chat/LastSeenChatMessagesPrefsSaveData.h"
#include "client/social/chat/Screens.h"
#include "client/social/chat/views/ChatPanel.h"
#include "client/social/profiles/Screens.h"
#include "client/social/teams/TeamsController.h"
#include "client/social/widgets/PersonInLight.h"
#include "client/widgets/TabsPanel.h"
#include "texts/Social.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(ChatScreen, VekScreen) {
    FIELDS(tabs, chatPanel, person, actions, reportButton, ignoreButton, messageButton, yourID);
    HANDLERS(OnProfile, OnMessage, OnIgnore, OnReport);
}

void ChatScreen::Init() {
    VekScreen::Init();
    yourID->SetText(Game_Social::yourID(UserController::CurrentOrLastUserID()));
    person->Hide();
    actions->SetActive(false);
    // The service may be absent, and the report button is then hidden. OnReport relies on this and
    // fetches the service without a check.
    const auto* const desk = Service::TryGet<ICRMService>();
    reportButton->SetActive(desk && desk->isActivated());
    chatPanel->OnClickedMessage += {this, &ChatScreen::OnClickedMessage};
    // After the login only the team's ID is known.
    const UserTeam& team = UserController::UserTeam();
    if (!team.IsOnTeam() || team.IsUserTeamDataLoaded()) return JoinChannels();
    // The callback owns the cover, so it lasts as long as the wait. The flag is ignored, and the
    // channels are joined whatever the result.
    TeamsController::Instance().LoadUserTeamData({this, [this, cover = CoverScreen()](bool) { JoinChannels(); }});
}

void ChatScreen::JoinChannels() {
    auto& chat = Service::Get<IChatService>();
    // Has to come before ShowUnread, which looks up each tab's channel in this list.
    ListChannels();
    UnreadMessages::Instance().OnChanged += {this, &ChatScreen::ShowUnread};
    UserController::UserTeam().OnTeamChanged += {this, &ChatScreen::HandleTeamChanged};
    ShowUnread();

    // Subscribed before Await hands out the delegate that calls Join, so that the answer can't
    // come too early to be heard.
    chat.OnChannelsJoined += {this, &ChatScreen::OnChannelsJoined};
    chat.IgnoredUsersUpdated += {this, &ChatScreen::IgnoredUsersUpdated};
    chatPanel->Await({this, [this](ui::Page page) {
                          waiting = std::move(page);
                          Join();
                      }});
}

void ChatScreen::ListChannels() {
    channels = Service::Get<IChatService>().GetChannelIdsToJoin();
    std::vector<std::string> titles;
    for (const auto& [id, title] : channels)
        titles.push_back(title);
    // The tabs are created once. Later calls only replace the titles, and the callback stays.
    if (tabs->IsInited())
        tabs->UpdateTitles(titles);
    else
        tabs->InitWithTitles(titles, {this, &ChatScreen::OnChannelTab}, 0);
}

// Only members can read and write in the team's channel.
void ChatScreen::HandleTeamChanged() {
    // Join and the check below read the new list, so it is fetched first.
    ListChannels();
    Join();
    const ChatChannelPointer shown = ShownChannel();
    if (!shown) return;
    // With the channels A and B listed and B shown, a new list of only A gives a count of 0, and
    // the screen changes to A. If B is still listed, only its tab is selected again, since its
    // place may have moved.
    const bool isOpen = std::ranges::count(channels, shown->Id(), &IChatService::ChannelTitle::id) > 0;
    // Needs at least one listed channel. Without a channel object for the first one, the shown
    // channel stays.
    const auto first = Service::Get<IChatService>().GetChannel(channels.front().id);
    if (isOpen || !first)
        ShowTabOf(shown->Id());
    else
        ChangeChannel(first);
    ShowUnread();
}

void ChatScreen::Join() {
    std::vector<std::string> ids;
    for (const auto& [id, title] : channels)
        ids.push_back(id);
    Service::Get<IChatService>().JoinChannels(ids);
}

void ChatScreen::RefreshScreen() {
    ChangeCrossPanelTitle("");
    chatPanel->RefreshPanel();
    MarkRead();
}

// The page stays active while the player views the inbox or the friends.
void ChatScreen::MarkRead() {
    const ChatChannelPointer shown = ShownChannel();
    if (!shown || !chatPanel->IsInView()) return;
    chatPanel->SaveChannelLastSeenDate();
    UnreadMessages::Instance().MarkRead(shown->Id());
    if (shown->IsTeamChannel())
        NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::NewTeamMessages);
}

// Marks channels with unread messages by others.
void ChatScreen::ShowUnread() {
    const ChatChannelPointer shown = chatPanel->Channel();
    for (const auto& [id, tab] : tabs->GetTabs()) {
        const std::string& channel = channels.at(static_cast<std::size_t>(id)).id;
        // The shown channel gets no dot even while it counts as unread.
        tab->ToggleRedDot(UnreadMessages::Instance().IsUnread(channel) && !(shown && shown->Id() == channel));
    }
}

// Opens the player's last channel, or else the global one. After a rejoin the player's channel stays open.
void ChatScreen::OnChannelsJoined(const std::vector<ChatChannelPointer>& joined) {
    // Joins after a team change also end here.
    if (chatPanel->Channel()) return;
    const auto find = [&](const std::string& id) {
        const auto found = std::ranges::find(joined, id, [](const auto& channel) { return channel->Id(); });
        return found == joined.end() ? nullptr : *found;
    };
    // The stored channel may no longer be among the joined ones, for example after the player has
    // left a team. The search then gives null and the first joined channel is taken.
    auto first = find(UserPlayerPrefs::GetString(Constant::PlayerPref::lastSeenChatChannel));
    if (!first && !joined.empty()) first = joined.front();
    if (first)
        ChangeChannel(first);
    else
        Log::e("Unable to select default channel as channel Global is not available", LogGroup::Social);
    // Lets go of the loading page even when no channel was found.
    waiting.reset();
}

void ChatScreen::OnChannelTab(TabElement& tab) {
    if (const auto channel =
            Service::Get<IChatService>().GetChannel(channels.at(static_cast<std::size_t>(tab.ID())).id))
        ChangeChannel(channel);
}

// The panel has to be set up before the steps after it, because MarkRead and ShowUnread ask the
// panel which channel is shown. The stored ID is what OnChannelsJoined looks for next time.
void ChatScreen::ChangeChannel(const ChatChannelPointer& channel) {
    UserPlayerPrefs::SetString(Constant::PlayerPref::lastSeenChatChannel, channel->Id());
    chatPanel->Init(channel);
    MarkRead();
    ShowUnread();
    ShowTabOf(channel->Id());
    // Shows the latest author beside the channel until the player taps another one.
    const auto& messages = channel->Messages();
    // Searches from the newest message back. If A, B and then the player wrote, the player's own
    // message is skipped and B is shown, or A if B is ignored.
    const auto other = std::ranges::find_if(messages.rbegin(), messages.rend(), [](const auto& message) {
        return message->IsStandardMsg() && message->Author->UserId != UserController::CurrentOrLastUserID() &&
               !Service::Get<IChatService>().IsUserIgnored(message->Author->UserId);
    });
    if (other != messages.rend())
        OnClickedMessage(**other);
    else
        ShowNobody(); // clears the person from the previous channel
}

// For a channel that isn't listed, the index is one past the last tab, such as 3 with the tabs 0
// to 2. The null check covers that case.
void ChatScreen::ShowTabOf(const std::string& channel) {
    const auto place = std::ranges::find(channels, channel, &IChatService::ChannelTitle::id);
    if (TabElement* const tab = tabs->GetTabByID(static_cast<int>(place - channels.begin()))) tabs->SetSelectedTab(tab);
}

void ChatScreen::ShowNobody() {
    // The button handlers check this pointer, so without a selected user they do nothing.
    selectedUser = nullptr;
    person->Hide();
    actions->SetActive(false);
}

void ChatScreen::OnClickedMessage(const ChatMessage& message) {
    // Shares ownership of the author, so the selection stays valid when the message itself goes
    // away.
    selectedUser = message.Author;
    FriendDTO shown{.GymName = selectedUser->GymName,
                    .ManagerName = selectedUser->Name,
                    .SelectedAvatarId = selectedUser->SelectedAvatarId,
                    .TeamId = message.TeamID};
    shown.TeamTag = message.TeamTag;
    person->Show(shown, false);
    const bool isSelf = selectedUser->UserId == UserController::CurrentOrLastUserID();
    actions->SetActive(true);
    // For the player's own message the ignore button stays visible but can't be pressed, while the
    // message button disappears.
    ignoreButton->SetInteractable(!isSelf);
    messageButton->SetActive(!isSelf);
}

void ChatScreen::IgnoredUsersUpdated() {
    chatPanel->RefreshPanel();
    // The selection is cleared only if the selected user is now ignored. Other changes to the list
    // leave it alone.
    if (selectedUser && Service::Get<IChatService>().IsUserIgnored(selectedUser->UserId)) ShowNobody();
}

ChatChannelPointer ChatScreen::ShownChannel() const {
    return chatPanel->Channel();
}

void ChatScreen::OnProfile() {
    if (selectedUser) PopupSystem::Instance().Show(Popups::ManagerProfile, selectedUser->UserId);
}

void ChatScreen::OnMessage() {
    if (selectedUser) PopupSystem::Instance().Show(Popups::DirectMessagingPopup, selectedUser->UserId);
}

void ChatScreen::OnIgnore() {
    if (!selectedUser) return;
    const auto failed = [](std::int16_t code) { OperationErrorHandler::SimpleMessageShowPopup(code); };
    // Success needs no callback here, as the screen follows the ignore list through
    // IgnoredUsersUpdated.
    Service::Get<IChatService>().AddIgnoredUser(selectedUser->UserId, {}, {this, failed});
}

// A report includes the latest messages.
FILL_HOOK(ChatForReport, [] {
    std::vector<ReportedMessage> messages;
    // The cast gives null when another screen is open, and the report then carries no messages.
    const auto* const screen = dynamic_cast<ChatScreen*>(ScreensManager::Instance().CurrentScreen());
    if (screen && screen->ShownChannel())
        for (const ChatMessagePointer& message : screen->ShownChannel()->Messages())
            messages.push_back({message->Author->UserId, message->Author->Name, message->Message});
    return messages;
});

void ChatScreen::OnReport() {
    ZendeskHelpCenterSettings settings;
    settings.CanCreateNewTicket = true;
    settings.CustomOptions = {ZendeskIssueTags::GameLoadingIssue};
    // Makes the list above name the options to leave out rather than the ones to offer.
    settings.CustomOptionsType = DropdownOptionsFilteringType::Exclude;
    Service::Get<ICRMService>().OpenHelpCenter(UserReportType::Chat, settings);
}

}
