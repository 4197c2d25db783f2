/*
 * Shows one letter with its expiry time and either its reward or a picture that fits its type.
 * Init fills everything and may be called again for the same letter, as the inbox does after a
 * claim. ShowRewards chooses between reward and picture, and FitReward scales the reward to the
 * room that the text leaves.
 */
#include "client/social/inbox/views/MessageView.h"

#include "base/ui/Canvas.h"
#include "base/ui/Label.h"
#include "base/ui/ScrollView.h"
#include "base/ui/Sprite.h"
#include "base/ui/TweenAlpha.h"
#include "client/widgets/BundleContentDisplay.h"
#include "client/widgets/RealtimeTimer.h"
#include "texts/Social.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(MessageView, Component) {
    FIELDS(messageViewTweener, messageTitle, message, scrollView, expireTime, picture, pictureSection, rewardSection,
           rewardPlace, reward, claimButton, claimLabel, connectSection, acceptDenySection);
}

namespace {

const char* PictureOf(InboxMessageType type) {
    switch (type) {
    case InboxMessageType::TeamJoinRequest:
    case InboxMessageType::TeamUpdate:
    case InboxMessageType::ShareTeamLink:
        return "GlovePair";
    case InboxMessageType::PrivateTournamentInvite:
    case InboxMessageType::PrivateTournamentResult:
    case InboxMessageType::GrandChampionUpdate:
        return "Cup";
    case InboxMessageType::Subscription:
        return "Pass";
    case InboxMessageType::ConnectReminder:
        return "Toolbox";
    default:
        return "LoudHailer";
    }
}

}

void MessageView::Init(const InboxMessageWrapper& shown) {
    Object().SetActive(true);
    // Only a different letter fades in; an update of the open one appears at once. The comparison
    // must come before id is overwritten.
    if (id != shown.Id) {
        messageViewTweener->SetAndApply(0);
        messageViewTweener->PlayForward();
    }
    id = shown.Id;
    messageTitle->SetText(shown.LocalizedTitle());
    message->SetText(shown.LocalizedContent());
    scrollView->ResetPositionLater();
    expireTime->StartupNewCountdown(shown.Expires, ScriptLocalization::Screens_InboxScreen::Expires_in);
    ShowRewards(shown);
    const bool isInvitation = shown.MessageTypeId == InboxMessageType::PrivateTournamentInvite ||
                              shown.MessageTypeId == InboxMessageType::ShareTeamLink;
    acceptDenySection->SetActive(isInvitation);
    connectSection->SetActive(shown.MessageTypeId == InboxMessageType::ConnectReminder && shown.Rewards.empty());
}

void MessageView::ShowRewards(const InboxMessageWrapper& shown) {
    // The status alone decides: UNCOLLECTED and COLLECTED bring the reward, READ and UNREAD the
    // picture. A claimed reward stays visible, with a label in place of the button.
    const InboxMessageStatusType status = shown.Status();
    const bool isCollected = status == InboxMessageStatusType::COLLECTED;
    const bool hasRewards = isCollected || status == InboxMessageStatusType::UNCOLLECTED;
    rewardSection->SetActive(hasRewards);
    pictureSection->SetActive(!hasRewards);
    picture->SetSpriteName(PictureOf(shown.MessageTypeId));
    if (!hasRewards) return;
    reward->ShowContent({}, CurrencyDataCollection::Create(shown.Rewards));
    // Measures the reward, so its content must already be set and its section active.
    FitReward();
    claimButton->SetActive(!isCollected);
    claimLabel->SetActive(isCollected);
}

// A letter may contain a whole season's rewards. If they need more room, they also use the room below a short text.
void MessageView::FitReward() {
    constexpr float largest = 1.3F;
    constexpr float gap = 30;
    ui::Canvas::Get().Arrange(); // the size depends on the content
    const Vector2 content = reward->GetComponent<ui::Area>()->Size();
    const Vector2 place = rewardPlace->GetComponent<ui::Area>()->Size();
    // Negative if the text fills the scroll view; the reward then gets only its own place.
    const float left = scrollView->GetComponent<ui::Area>()->Size().y - message->PrintedSize().y - gap;
    const float height = place.y + std::max(left, 0.F);
    // With a place of 400 by 200, a scroll view 330 high and a text 100 high, left is 200 and
    // height 400. Content of 500 by 500 gets the scale 0.8. The lower bound of 1 avoids a division
    // by zero for empty content.
    const float scale = std::min({largest, place.x / std::max(content.x, 1.F), height / std::max(content.y, 1.F)});
    reward->Object().SetLocalScale({scale, scale, 1});
    // Shifts the reward by half of what exceeds its place: 500 * 0.8 - 200 leaves 200, so by 100.
    reward->Object().SetLocalPosition({0, std::max(content.y * scale - place.y, 0.F) / 2, 0});
}

}
