#pragma once

#include "base/core/Event.h"
#include "base/engine/Component.h"
#include "client/screens/NotificationTypes.h"

#include <set>
#include <string>
#include <vector>

namespace tolvex {

namespace ui {
class Label;
}

ENUMERATION(TabElementState, std::int32_t, notDefined = 0, normal = 1, selected = 2, inactive = 3);

// One of the tabs in a TabsPanel. Its red dot tells that something new waits behind it.
class TabElement : public Component {
public:
    void Init(int id, const Delegate<TabElement&>& pressAction);
    int ID() const { return id; }
    // Where pages have numbers of their own.
    void OverrideID(int newID) { id = newID; }

    TabElementState CurrentState() const { return currentState; }
    void SetState(TabElementState newState);
    const std::string& GetTitle() const;
    void ChangeTitle(const std::string& text);
    void ToggleRedDot(bool active);
    // From then on it is there while one of these is.
    void SetupRedDotsListeners(std::vector<NotificationTypes> notificationTypes);
    void DisableRedDotNotifications() { SetupRedDotsListeners({}); }

    void OnClicked() { tapAction(*this); }

    void Shown() override;
    void Hidden() override;

    DESCRIBED(TabElement)

protected:
    Ref<ui::Label> title;

private:
    void HandleNotification(NotificationTypes type, bool active);

    Ref<SceneObject> selectionHighlights; // seen while it is selected
    Ref<SceneObject> redDot;
    std::vector<NotificationTypes> redDotNotificationsToListenFor;
    std::set<NotificationTypes> activeRedDots;
    Delegate<TabElement&> tapAction;
    TabElementState currentState = TabElementState::notDefined;
    int id = 0;
};

}
