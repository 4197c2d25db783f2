/*
 * Shows one chat message in a list row. Fill chooses between three layouts, for other users'
 * messages, the player's own and recruitment messages, and passes the message to the Init of the
 * chosen one. The standard layouts keep the time of the message, and Frame uses it to refresh the
 * age label. The recruitment layout keeps the parsed arguments instead, because the join button
 * needs the team's id later.
 */
#include "client/social/chat/views/ChatItem.h"

#include "base/engine/World.h"
#include "base/ui/Label.h"
#include "client/foundation/ProfanityFilter.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/DisplayTexts.h"
#include "client/player/UserController.h"
#include "client/player/UserInfo.h"
#include "client/player/UserTeam.h"
#include "client/social/teams/TeamsController.h"
#include "client/vip/VIPController.h"
#include "client/vip/widgets/VIPLevelBadge.h"
#include "client/widgets/AvatarDisplay.h"
#include "client/widgets/TeamBadge.h"
#include "client/widgets/TeamTag.h"
#include "shared/enums/TeamMembershipLevel.h"
#include "texts/Social.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(ChatItemElement, Component) {
    FIELDS(messageText, timeSince, vipBadge);
}
DESCRIBE(StandardChatItem, ChatItemElement) {
    FIELDS(managerName, gymName, avatar, tvtChampionFrame, administrator, leaderIcon, veteranIcon);
}
DESCRIBE(RecruitmentChatItem, Component) {
    FIELDS(messageText, memberCountLabel, gymName, teamBadge, joinButton);
    HANDLERS(OnJoinClicked);
}
DESCRIBE(ChatItem, ui::ListRow) {
    FIELDS(standardChatItem, ownChatItem, recruitmentChatItem);
}

namespace {

std::string ShownName(const std::string& name) {
    return Util::UppercaseFirst(ProfanityFilter::FilterBadWords(name));
}

// Only in the channel of the player's own team.
TeamMembershipLevel LevelInTeam(const ChatMessage& message) {
    const UserTeam& team = UserController::UserTeam();
    // Until the team data is loaded nobody has a level, and the role icons stay hidden until the
    // message is filled in again.
    if (!team.IsUserTeamDataLoaded() || message.Channel != team.ChatChannelID()) return TeamMembershipLevel::None;
    return team.UserTeamData()->GetMembershipLevel(message.Author->UserId);
}

}

std::string ChatItem::TimeAgo(const ServerDateTime& when) {
    const TimeSpan passed = when.TimePassed();
    // Exactly 30 days still counts as an age; only a longer time gives the date, in the player's
    // time zone.
    if (passed > TimeSpan::FromDays(30)) return GlobalizationServiceFormatter::FormatShortDate(when.DateTime.ToLocal());
    Util::TimeParts parts{.length = 3};
    // The units get coarser with age: seconds below 6 minutes, minutes below 6 hours, hours below
    // a day. At 41 minutes, seconds are off and minutes are on.
    parts.seconds = passed < TimeSpan::FromMinutes(6);
    parts.minutes = passed < TimeSpan::FromHours(6);
    const bool isInDays = passed >= TimeSpan::FromDays(1);
    parts.hours = !isInDays;
    // Off from one day on, so that 10 days are not split into weeks.
    parts.weeks = !isInDays;
    // Below a day one second is added, so a message sent just now shows 1 and not 0. The absolute
    // value covers a message time slightly ahead of the clock: -3 seconds become 4.
    const std::int32_t seconds = std::abs(TimeSpanExtensions::TotalSecondsInt(passed)) + (isInDays ? 0 : 1);
    return Screens_Chat::timeAgo(Util::IntToTimeString(seconds, parts));
}

void ChatItem::Fill(const ChatMessage& message) {
    const bool isOwn = message.Author->UserId == UserController::CurrentOrLastUserID();
    const bool isStandard = message.IsStandardMsg();
    // All three are set on each call, so no layout from an earlier message stays visible.
    standardChatItem->Object().SetActive(isStandard && !isOwn);
    ownChatItem->Object().SetActive(isStandard && isOwn);
    // The kind of message decides before the author does: the player's own recruitment message
    // gets this layout too.
    recruitmentChatItem->Object().SetActive(!isStandard);
    if (!isStandard)
        recruitmentChatItem->Init(message);
    else if (isOwn)
        ownChatItem->Init(message);
    else
        standardChatItem->Init(message);
}

void ChatItemElement::Init(const ChatMessage& message) {
    messageText->SetText(ui::Markup::Escape(message.FilteredMessage()));
    // Must be set before UpdateTime, which reads it without a check.
    written = message.MessageTime;
    UpdateTime();
    UpdateVipBadge(message);
}

void StandardChatItem::Init(const ChatMessage& message) {
    ChatItemElement::Init(message);
    const ChatUser& author = *message.Author;
    managerName->SetText(ui::Markup::Escape(ShownName(author.Name)));
    managerName->SetColor(author.NameColor);
    gymName->Init(ShownName(author.GymName), message.TeamID, message.TeamTag);
    const bool isChampion = std::ranges::count(message.Badges, Badges::TvtChampion) != 0;
    gymName->SetChampionTag(isChampion);
    // Strictly above Admin, so an Admin keeps the portrait.
    const bool isOfTheMakers = author.UserAuthorizationLevel > UserAuthorizationLevel::Admin;
    administrator->SetActive(isOfTheMakers);
    avatar->Object().SetActive(!isOfTheMakers);
    // The frame belongs to the portrait and is hidden together with it.
    tvtChampionFrame->SetActive(isChampion && !isOfTheMakers);
    avatar->SetTexture(message.AvatarID, !isChampion);
    UpdateTeamRoleIcon(message);
}

// The player's own messages show the current VIP level, if the player shows it at all.
void ChatItemElement::UpdateVipBadge(const ChatMessage& message) {
    const bool isOwn = message.Author->UserId == UserController::CurrentOrLastUserID();
    // If the player hides the VIP status, their own messages fall back to the badge sent with the
    // message, like those of others.
    vipBadge->Init(isOwn && UserController::User()->ShowVipStatus ? VIPController::GetUserVIPLevel()
                                                                  : message.VipBadgeID);
}

void StandardChatItem::UpdateTeamRoleIcon(const ChatMessage& message) {
    // Any level other than these two, including None, shows neither icon.
    const TeamMembershipLevel level = LevelInTeam(message);
    leaderIcon->SetActive(level == TeamMembershipLevel::Leader);
    veteranIcon->SetActive(level == TeamMembershipLevel::Veteran);
}

void ChatItemElement::UpdateTime() {
    lastUpdateTime = World::Current().GetTime().RealNow();
    timeSince->SetText(ChatItem::TimeAgo(*written));
}

void ChatItemElement::Frame() {
    constexpr double pause = 5;
    // The first test skips elements that have no message yet, as UpdateTime needs a time. After an
    // update at 100, the next one comes in the first frame at 105 or later.
    if (written && World::Current().GetTime().RealNow() - lastUpdateTime >= pause) UpdateTime();
}

void RecruitmentChatItem::Init(const ChatMessage& message) {
    messageArgumentsData = MessageArgumentsData::Parse(message.MessageArgs);
    joinButton->SetActive(messageArgumentsData.has_value());
    teamBadge->Object().SetActive(messageArgumentsData.has_value());
    // Without usable arguments the row falls back to the author's gym name and the plain message
    // text. The member count is cleared because it could still come from an earlier message.
    if (!messageArgumentsData) {
        gymName->Init(ShownName(message.Author->GymName), message.TeamID, message.TeamTag);
        messageText->SetText(ui::Markup::Escape(message.FilteredMessage()));
        return memberCountLabel->SetText("");
    }
    const MessageArgumentsData& team = *messageArgumentsData;
    gymName->Init(Util::UppercaseFirst(team.TeamName), team.TeamID, team.TeamTag);
    memberCountLabel->SetText(Screens_ChatScreen_RecruitmentElement::Members(team.TeamMembersCount));
    // Words has already escaped the team's name, so escaping again here would show the escapes as
    // text.
    messageText->SetText(team.Words());
    teamBadge->Init(team.IconID, team.FrameID, team.ColorCode);
}

void RecruitmentChatItem::OnJoinClicked() {
    // Needs parsed arguments; Init shows the button only when there are some.
    TeamsController::Instance().ConsiderInvitation(messageArgumentsData->TeamID);
}

}
