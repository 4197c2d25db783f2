#pragma once

#include "client/foundation/Singleton.h"
#include "client/screens/NotificationTypes.h"
#include "shared/enums/RedDotType.h"

#include <deque>
#include <map>
#include <span>

namespace tolvex {

// Decides when a feature shows a red dot. Each feature defines its rules in its own .cpp:
//   static const RedDotRule friends(NotificationTypes::Friends, [] { return Friends::HavePendingRequests(); });
class RedDotRule {
public:
    using Function = bool (*)();

    RedDotRule(NotificationTypes type, Function shows);
    // Null if no feature has defined a rule for this type.
    static Function Find(NotificationTypes type);
};

// Tells widgets whether to show their red dots. Code that changes the state behind a dot requests a refresh of its
// type. Refreshes run shortly after the last request, one type per frame.
class NotificationManager : public Singleton<NotificationManager> {
public:
    using Subscriber = Delegate<NotificationTypes, bool>;

    void SubscribeToNotifications(NotificationTypes type, const Subscriber& subscriber);
    void UnsubscribeToNotifications(NotificationTypes type, const Subscriber& subscriber);

    void RequestRefreshNotification(NotificationTypes type);
    // Refreshes all types when the player enters the hub after the tutorial.
    void RefreshNotificationForMain();
    // Refreshes immediately.
    void RefreshNotification(NotificationTypes type);
    void TriggerNotification(NotificationTypes type, bool hasNotification);

    // The server's counters for the player: letters, requests, rewards.
    void DownloadAllRedDotData();
    void DownloadRedDotData(RedDotType type);
    static std::int32_t GetNumberOfUnseenEvents(RedDotType type);
    static bool HasRedDot(RedDotType type) { return GetNumberOfUnseenEvents(type) > 0; }

    void Frame() override;

    DESCRIBED(NotificationManager)

private:
    std::map<NotificationTypes, Event<NotificationTypes, bool>> subscriptions;
    std::map<NotificationTypes, double> wishes; // and when each refresh is due
};

}
