/*
 * Declares the chat list's row and the layouts it switches between. ChatItem receives a message
 * and hands it to one of its three children. Two of them build on ChatItemElement, which shows the
 * text, the age and the VIP badge, while the recruitment layout is separate and has no age label.
 */
#pragma once

#include "base/ui/ListRow.h"
#include "client/social/chat/ChatMessage.h"
#include "client/social/chat/MessageArgumentsData.h"

namespace tolvex {

class AvatarDisplay;
class NameWithTeamTag;
class TeamBadge;
class VIPLevelBadge;
namespace ui {
class Label;
}

// A message with its time and the author's VIP level.
class ChatItemElement : public Component {
public:
    // An override has to call this version too, or the text, time and badge keep their old values.
    virtual void Init(const ChatMessage& message);
    void Frame() override;

    DESCRIBED(ChatItemElement)

private:
    void UpdateTime();
    void UpdateVipBadge(const ChatMessage& message);

    Ref<ui::Label> messageText;
    Ref<ui::Label> timeSince;
    Ref<VIPLevelBadge> vipBadge;
    // Empty until the first Init; Frame does nothing before that.
    std::optional<ServerDateTime> written;
    // Read from the real-time clock and not from the message's server time.
    double lastUpdateTime = -1;
};

// Adds the author's portrait and name.
class StandardChatItem : public ChatItemElement {
public:
    void Init(const ChatMessage& message) override;

    DESCRIBED(StandardChatItem)

private:
    void UpdateTeamRoleIcon(const ChatMessage& message);

    Ref<ui::Label> managerName;
    Ref<NameWithTeamTag> gymName;
    Ref<AvatarDisplay> avatar;
    Ref<SceneObject> tvtChampionFrame;
    Ref<SceneObject> administrator; // shown instead of the portrait for developers
    Ref<SceneObject> leaderIcon;
    Ref<SceneObject> veteranIcon;
};

// A recruitment message of a team.
class RecruitmentChatItem : public Component {
public:
    void Init(const ChatMessage& message);
    void OnJoinClicked();

    DESCRIBED(RecruitmentChatItem)

private:
    Ref<ui::Label> messageText;
    Ref<ui::Label> memberCountLabel;
    Ref<NameWithTeamTag> gymName;
    Ref<TeamBadge> teamBadge;
    Ref<SceneObject> joinButton;
    // Parsed in Init and kept for OnJoinClicked; empty when the arguments are invalid.
    std::optional<MessageArgumentsData> messageArgumentsData;
};

class ChatItem : public ui::RowOf<ChatMessage> {
public:
    // "41 min ago", or the date after a month.
    static std::string TimeAgo(const ServerDateTime& when);

    DESCRIBED(ChatItem)

protected:
    void Fill(const ChatMessage& message) override;

private:
    // Fill leaves exactly one of these three active.
    Ref<StandardChatItem> standardChatItem;
    // Has the base type, so Fill passes it the message without handling a name or portrait.
    Ref<ChatItemElement> ownChatItem;
    Ref<RecruitmentChatItem> recruitmentChatItem;
};

}
