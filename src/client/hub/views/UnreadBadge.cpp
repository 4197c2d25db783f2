/*
 * Shows the sum of unseen inbox events and friend requests. Shown subscribes to the notification
 * types and Hidden unsubscribes from the same list, so the badge listens only between the two.
 */
#include "client/hub/views/UnreadBadge.h"

#include "base/ui/Label.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/screens/NotificationManager.h"

namespace tolvex {

DESCRIBE(UnreadBadge) {
    d.Base<Component>()
        .Field("badge", &UnreadBadge::badge)
        .Field("unreadInboxMessagesLabel", &UnreadBadge::unreadInboxMessagesLabel);
}

namespace {

// A type added here is subscribed and unsubscribed, but Refresh names its counters separately and
// needs its own change.
constexpr std::array Sources{NotificationTypes::Inbox, NotificationTypes::Friends};

}

void UnreadBadge::Shown() {
    for (const NotificationTypes type : Sources)
        NotificationManager::Instance().SubscribeToNotifications(type, {this, &UnreadBadge::Refresh});
    // Changes while hidden don't reach this object, so the count is read anew here. Refresh
    // ignores both arguments.
    Refresh({}, false);
}

void UnreadBadge::Hidden() {
    for (const NotificationTypes type : Sources)
        NotificationManager::Instance().UnsubscribeToNotifications(type, {this, &UnreadBadge::Refresh});
}

void UnreadBadge::Refresh(NotificationTypes, bool) {
    const std::int32_t count = NotificationManager::GetNumberOfUnseenEvents(RedDotType::Inbox) +
                               NotificationManager::GetNumberOfUnseenEvents(RedDotType::FriendRequests);
    badge->SetActive(count > 0);
    unreadInboxMessagesLabel->SetText(GlobalizationServiceFormatter::NumberToString(count));
}

}
