#pragma once

#include "base/engine/Component.h"
#include "client/screens/NotificationTypes.h"

#include <set>
#include <vector>

namespace tolvex {

// A way out of the hub that wears a red dot while something new waits behind it.
class MainScreenButton : public Component {
public:
    void ToggleNotification(NotificationTypes type, bool shouldShow);
    void DisplayNewContent();

    void Started() override;
    void Shown() override;
    void Hidden() override;

    DESCRIBED(MainScreenButton)

private:
    std::vector<NotificationTypes> notificationsToListenFor;
    bool shouldHideOnTutorial = false; // until the player has all his first steps behind him
    std::set<NotificationTypes> activeRedDots;
    Ref<SceneObject> notificationRedDot;
};

}
