/*
 * Declares the row that the friends screen's conversation list fills from chat channels.
 */
#pragma once

#include "base/ui/ListRow.h"
#include "client/social/chat/IChatService.h"

namespace tolvex {

class AvatarDisplay;
class NameWithTeamTag;
class OnlineStatusDisplay;
class SingleCurrencyDisplay;
namespace ui {
class Label;
class Sprite;
}

// A private channel in a list: the other user and the last message.
class ConversationItem : public ui::RowOf<IChatChannel> {
public:
    DESCRIBED(ConversationItem)

protected:
    void Fill(const IChatChannel& channel) override;
    // The row's ID is the other user's, not the channel's: FriendsIndex passes it to the direct
    // messaging popup, which expects a user ID.
    std::int64_t IdOf(const IChatChannel& channel) const override { return channel.ReceiverUserId(); }

private:
    Ref<AvatarDisplay> avatar;
    Ref<SceneObject> belongs; // flag and team
    Ref<ui::Sprite> flag;
    Ref<ui::Label> managerName;
    Ref<NameWithTeamTag> team;
    Ref<SingleCurrencyDisplay> trophies;
    Ref<ui::Label> lastMessage;
    Ref<ui::Label> time;
    Ref<OnlineStatusDisplay> onlineStatus;
    Ref<SceneObject> redDot;
};

}
