#pragma once

#include "base/ui/ListRow.h"
#include "client/social/chat/IChatService.h"

namespace tolvex {

class AvatarDisplay;
class NameWithTeamTag;
class OnlineStatusDisplay;
namespace ui {
class Label;
}

// A talk of two in a list: the other one, and what was said last.
class ConversationItem : public ui::RowOf<IChatChannel> {
public:
    DESCRIBED(ConversationItem)

protected:
    void Fill(const IChatChannel& channel) override;
    std::int64_t IdOf(const IChatChannel& channel) const override { return channel.ReceiverUserId(); }

private:
    Ref<AvatarDisplay> avatar;
    Ref<NameWithTeamTag> managerName;
    Ref<ui::Label> lastMessage;
    Ref<ui::Label> time;
    Ref<OnlineStatusDisplay> onlineStatus;
    Ref<SceneObject> redDot;
};

}
