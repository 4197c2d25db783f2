#pragma once

#include "base/engine/Component.h"
#include "client/screens/NotificationTypes.h"

#include <set>
#include <vector>

namespace tolvex {

namespace ui {
class Area;
}

// Shows a red dot on its widget while there is something new:
//   also: { RedDotComponent: { notificationsToListenFor: [Roster] } }
class RedDotComponent : public Component {
public:
    void Listen(std::vector<NotificationTypes> types);
    const std::vector<NotificationTypes>& Types() const { return notificationsToListenFor; }
    // For callers that know themselves whether there is something new.
    void RefreshNotificationShowState(bool shouldShow);
    // Null while it is hidden.
    const ui::Area* ShownDot() const;

    void Shown() override;
    void Hidden() override;

    DESCRIBED(RedDotComponent)

private:
    void RefreshNotifications(NotificationTypes type, bool shouldShow);

    std::vector<NotificationTypes> notificationsToListenFor;
    std::set<NotificationTypes> waiting;
    Ref<SceneObject> dot; // from the template; otherwise created at the corner
};

}
