#pragma once

#include "base/engine/Component.h"
#include "client/screens/NotificationTypes.h"

#include <set>
#include <vector>

namespace tolvex {

// Puts a red dot on its widget while something new waits behind it:
//   also: { RedDotComponent: { notificationsToListenFor: [Roster] } }
class RedDotComponent : public Component {
public:
    void Listen(std::vector<NotificationTypes> types);
    // For those who know by themselves whether something is new.
    void RefreshNotificationShowState(bool shouldShow);

    void Shown() override;
    void Hidden() override;

    DESCRIBED(RedDotComponent)

private:
    void RefreshNotifications(NotificationTypes type, bool shouldShow);

    std::vector<NotificationTypes> notificationsToListenFor;
    std::set<NotificationTypes> waiting;
    Ref<SceneObject> dot; // of the template; else one is made at the corner
};

}
