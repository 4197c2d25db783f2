#pragma once

#include "base/core/Event.h"
#include "base/engine/Component.h"
#include "client/screens/NotificationTypes.h"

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

    TabElementState CurrentState() const { return currentState; }
    void SetState(TabElementState newState);
    const std::string& GetTitle() const;
    void ChangeTitle(const std::string& text);
    // From then on it is there while one of these is.
    void SetupRedDotsListeners(std::vector<NotificationTypes> notificationTypes);
    // For an owner who counts by himself.
    void ToggleRedDot(bool isShown);

    void OnClicked() { tapAction(*this); }

    DESCRIBED(TabElement)

protected:
    Ref<ui::Label> title;

private:
    Ref<SceneObject> selectionHighlights; // seen while it is selected
    Delegate<TabElement&> tapAction;
    TabElementState currentState = TabElementState::notDefined;
    int id = 0;
};

}
