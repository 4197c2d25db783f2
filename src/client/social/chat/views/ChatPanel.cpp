/*
 * Shows one chat channel as a list of rows and sends what the player types into it. Init moves the
 * panel from one channel to the next, and Follow ties it to the events of the current one. Those
 * events lead to RefreshPanel, which rebuilds the rows without ignored authors. MessageReceived,
 * ViewLatest and Frame share hasNewMessages, which drives the icon for unseen messages.
 */
#include "client/social/chat/views/ChatPanel.h"

#include "base/core/StringExtensions.h"
#include "base/core/Text.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/TextInput.h"
#include "client/foundation/Service.h"
#include "client/screens/views/VekBundleScreens.h"
#include "client/social/chat/LastSeenChatMessagesPrefsSaveData.h"
#include "shared/rules/ConfigHelper.h"
#include "texts/Social.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(ChatPanel, Component) {
    FIELDS(rows, writing, textField, newMessages);
    HANDLERS(InputChatData, ViewLatest);
}

void ChatPanel::Started() {
    rows->OnPressed += {this, &ChatPanel::HandlePressed};
    textField->onSubmit += {this, &ChatPanel::InputChatData};
}

void ChatPanel::Init(const ChatChannelPointer& channel) {
    // Text that was entered before there was a channel belongs to the first channel.
    enteredTexts[(currentChannel ? currentChannel : channel)->Id()] = textField->Value();
    // Must run before the switch, because it marks whatever currentChannel points to. The call at
    // the end of Init does the same for the new channel.
    SaveChannelLastSeenDate();
    // Follow works on currentChannel, so the old channel has to be left before the pointer
    // changes, or its events would still reach this panel.
    Follow(false);
    currentChannel = channel;
    Follow(true);
    const bool isOfTeams = channel->Id() == ConfigHelper::GetString(ConfigTypes::Recruitment_chat_channel);
    writing->SetActive(!isOfTeams); // teams post here from their own page
    rows->Object().Find("empty")->GetComponent<ui::Label>()->SetTerm(
        (isOfTeams ? Screens_Social::NobodySeeksMembers : Screens_Social::NobodyWrote).Key);
    textField->SetValue(enteredTexts[channel->Id()]);
    rows->Clear();
    RefreshPanel();
    ViewLatest();
    SaveChannelLastSeenDate();
}

void ChatPanel::Await(const Delegate<ui::Page>& load) {
    rows->Show(load);
}

void ChatPanel::Follow(bool follow) {
    if (!currentChannel) return;
    // Both delegates are built from the same object and method each time, so that removal matches
    // what was added.
    const Delegate<const ChatMessage&> received(this, &ChatPanel::MessageReceived);
    const Delegate<> changed(this, &ChatPanel::RefreshPanel);
    if (follow) {
        currentChannel->MessageReceived += received;
        currentChannel->HistoryChanged += changed;
    } else {
        currentChannel->MessageReceived -= received;
        currentChannel->HistoryChanged -= changed;
    }
}

void ChatPanel::RefreshPanel() {
    if (!currentChannel) return;
    const auto& chat = Service::Get<IChatService>();
    std::vector<ChatMessagePointer> heard;
    std::ranges::copy_if(currentChannel->Messages(), std::back_inserter(heard),
                         [&](const auto& message) { return !chat.IsUserIgnored(message->Author->UserId); });
    rows->Show(std::move(heard));
}

void ChatPanel::MessageReceived(const ChatMessage& message) {
    if (Service::Get<IChatService>().IsUserIgnored(message.Author->UserId)) return;
    // Asked before the rebuild, so the answer is about the list as the player had it.
    hasNewMessages = !rows->IsAtEnd();
    RefreshPanel();
    RefreshUnseenIcon();
    SaveChannelLastSeenDate();
}

void ChatPanel::RefreshUnseenIcon() {
    newMessages->SetActive(hasNewMessages);
}

void ChatPanel::ViewLatest() {
    rows->GoToEnd();
    hasNewMessages = false;
    RefreshUnseenIcon();
}

// Clears the icon once the player has scrolled to the end by hand.
void ChatPanel::Frame() {
    if (!hasNewMessages || !rows->IsAtEnd()) return;
    hasNewMessages = false;
    RefreshUnseenIcon();
}

// A screen inside a bundle can be active without being the current one, so both are checked. A
// screen without a bundle counts as not in view.
bool ChatPanel::IsInView() const {
    const auto* const screen = Object().GetComponentInParent<VekScreen>();
    if (!screen) return Object().ActiveInHierarchy(); // in a popup
    const VekBundleScreens* const bundle = screen->BundleScreens();
    return screen->Object().ActiveInHierarchy() && bundle && bundle->CurrentScreen() == screen;
}

void ChatPanel::SaveChannelLastSeenDate() {
    if (currentChannel && IsInView()) Service::Get<IChatService>().LastSeenMessages().MarkSeen(currentChannel->Id());
}

void ChatPanel::HandlePressed(ui::ListRow& row) {
    const auto& message = rows->EntryAt<ChatMessage>(row.Index());
    if (message.IsStandardMsg()) OnClickedMessage(message);
}

void ChatPanel::InputChatData() {
    if (!currentChannel || !writing->ActiveSelf()) return;
    textField->SetSelected(true); // for the next message
    const std::string text(Text::Trim(StringExtension::RemoveEmptyLines(textField->Value())));
    if (text.empty()) return;
    textField->SetValue("");
    // Keeps its own copy of the channel's ID, since the player may have switched before the
    // failure arrives. In that case the text waits with its channel. Otherwise it returns to the
    // field, unless the player has already typed something new there.
    const auto failed = [this, text, channel = currentChannel->Id()] {
        if (!currentChannel || currentChannel->Id() != channel)
            enteredTexts[channel] = text;
        else if (textField->Value().empty())
            textField->SetValue(text);
    };
    currentChannel->SendMessage(text, {this, &ChatPanel::ViewLatest}, {this, failed});
}

}
