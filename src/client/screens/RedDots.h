#pragma once

#include "base/core/Delegate.h"
#include "base/core/Hooks.h"
#include "client/screens/NotificationTypes.h"

namespace tolvex {

// Subscribers hear each change of whether a red dot is to be seen.
using NotificationSubscriber = Delegate<NotificationTypes, bool>;
HOOK(SubscribeToNotification, screens, void(NotificationTypes, const NotificationSubscriber&));
HOOK(UnsubscribeFromNotification, screens, void(NotificationTypes, const NotificationSubscriber&));

}
