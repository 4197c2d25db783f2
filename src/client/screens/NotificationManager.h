#pragma once

#include "client/foundation/Singleton.h"
#include "client/screens/NotificationTypes.h"
#include "shared/enums/RedDotType.h"

#include <deque>
#include <map>
#include <span>

namespace tolvex {

// Knows when a feature has a red dot to show. Each feature says in its own .cpp when its dots are there:
//   static const RedDotRule friends(NotificationTypes::Friends, [] { return Friends::HavePendingRequests(); });
class RedDotRule {
public:
    using Function = bool (*)();

    RedDotRule(NotificationTypes type, Function shows);
    // Null for a kind that no feature has claimed yet.
    static Function Find(NotificationTypes type);
};

// Tells widgets whether their red dots are to be seen. Whoever changes something that a dot depends on asks for its kind to
// be looked at again: that happens once, a moment after the last wish, and for one kind a frame.
class NotificationManager : public Singleton<NotificationManager> {
public:
    using Subscriber = Delegate<NotificationTypes, bool>;

    void SubscribeToNotifications(NotificationTypes type, const Subscriber& subscriber);
    void UnsubscribeToNotifications(NotificationTypes type, const Subscriber& subscriber);

    void RequestRefreshNotification(NotificationTypes type);
    // All of them, when the player comes to the hub and has his first steps behind him.
    void RefreshNotificationForMain();
    // At once.
    void RefreshNotification(NotificationTypes type);
    void TriggerNotification(NotificationTypes type, bool hasNotification);

    // What the server counts for the player: letters, requests, rewards.
    void DownloadAllRedDotData();
    void DownloadRedDotData(RedDotType type);
    static std::int32_t GetNumberOfUnseenEvents(RedDotType type);
    static bool HasRedDot(RedDotType type) { return GetNumberOfUnseenEvents(type) > 0; }

    void Frame() override;

    DESCRIBED(NotificationManager)

private:
    std::map<NotificationTypes, Event<NotificationTypes, bool>> subscriptions;
    std::map<NotificationTypes, double> wishes; // and when each is due
};

}
