#pragma once

#include "base/core/Event.h"
#include "base/engine/Component.h"
#include "client/screens/NotificationTypes.h"

#include <string>
#include <vector>

namespace tolvex {

namespace ui {
class Area;
class Label;
}

ENUMERATION(TabElementState, std::int32_t, notDefined = 0, normal = 1, selected = 2, inactive = 3);

// A tab in a TabsPanel. Its red dot shows that it has new content.
class TabElement : public Component {
public:
    void Init(int id, const Delegate<TabElement&>& pressAction);
    int ID() const { return id; }

    TabElementState CurrentState() const { return currentState; }
    void SetState(TabElementState newState);
    const std::string& GetTitle() const;
    void ChangeTitle(const std::string& text);
    // From now on, shows the red dot while any of these types has news.
    void SetupRedDotsListeners(std::vector<NotificationTypes> notificationTypes);
    // For owners that track new content themselves.
    void ToggleRedDot(bool isShown);
    // Null while it is hidden.
    const ui::Area* ShownRedDot() const;

    void OnClicked() { tapAction(*this); }

    DESCRIBED(TabElement)

protected:
    Ref<ui::Label> title;

private:
    Ref<SceneObject> selectionHighlights; // visible while the tab is selected
    Delegate<TabElement&> tapAction;
    TabElementState currentState = TabElementState::notDefined;
    int id = 0;
};

}
