/*
 * Fills one row of the conversation list from a chat channel. The newest message and the other
 * user may each be unknown, so the widgets are set in both cases, and a row that is filled again
 * shows nothing of its former channel.
 */
#include "client/social/friends/views/ConversationItem.h"

#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/foundation/Service.h"
#include "client/player/DisplayTexts.h"
#include "client/social/chat/LastSeenChatMessagesPrefsSaveData.h"
#include "client/social/chat/MessageArgumentsData.h"
#include "client/social/friends/widgets/FriendItem.h"
#include "client/widgets/AvatarDisplay.h"
#include "client/widgets/OnlineStatusDisplay.h"
#include "client/widgets/SingleCurrencyDisplay.h"
#include "client/widgets/TeamTag.h"
#include "texts/Social.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(ConversationItem, ui::ListRow) {
    FIELDS(avatar, belongs, flag, managerName, team, trophies, lastMessage, time, onlineStatus, redDot);
}

static std::string WordsOf(const ChatMessage& message) {
    // Messages with team arguments get their words from these. Other text comes from a user and is
    // escaped so that it can't act as markup.
    const auto team = MessageArgumentsData::Parse(message.MessageArgs);
    return team ? team->Words() : ui::Markup::Escape(message.FilteredMessage());
}

void ConversationItem::Fill(const IChatChannel& channel) {
    const auto receiver = channel.ReceiverData();
    const auto newest = channel.LastMessage();
    lastMessage->SetText(newest ? WordsOf(*newest) : "");
    const auto passed = newest ? TimeSpanExtensions::TotalSecondsInt(newest->MessageTime.TimePassed()) : 0;
    // At least one second, so a message from this very moment, or from a clock that runs ahead,
    // doesn't read as zero or negative.
    time->SetText(newest ? Screens_Chat::timeAgo(Util::IntToTimeString(std::max(passed, 1), 1)) : "");
    redDot->SetActive(Service::Get<IChatService>().LastSeenMessages().HaveUnseenMessage(channel));
    const FriendDTO info = receiver ? *receiver : FriendDTO();
    managerName->SetText(ui::Markup::Escape(Util::UppercaseFirst(info.ManagerName)));
    FriendItem::ShowTeam(*team, info);
    belongs->SetActive(receiver != nullptr);
    flag->SetSpriteName(Util::FlagSpriteName(static_cast<std::uint8_t>(info.Country)));
    trophies->Object().SetActive(receiver != nullptr);
    trophies->Init(CurrencyData(CurrencyType::Trophies, info.ManagerScore));
    avatar->SetTexture(info.SelectedAvatarId);
    if (receiver)
        onlineStatus->ShowOnlineStatus(info.LastSeen);
    else
        onlineStatus->HideOnlineStatus();
}

}
