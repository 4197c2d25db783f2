#pragma once

#include "base/core/Event.h"
#include "base/engine/Component.h"
#include "base/ui/PointerListener.h"

namespace tolvex::ui {

// Raises events for pointer actions on its object. Templates subscribe methods by name (`click: TrainPressed`); code
// can add and remove subscribers, or replace a whole list and restore it. Adds a touch area if there is none.
class EventTrigger : public Component, public PointerListener {
public:
    Event<> onHoverOver;
    Event<> onHoverOut;
    Event<> onPress;
    Event<> onRelease;
    Event<> onSelect;
    Event<> onDeselect;
    Event<> onClick;
    Event<> onDoubleClick;
    Event<> onDragStart;
    Event<> onDragEnd;
    Event<> onDragOver;
    Event<> onDragOut;
    Event<> onDrag;

    void Created() override;

    void OnHover(bool over) override;
    void OnPress(bool down) override;
    void OnClick() override;
    void OnDoubleClick() override;
    void OnSelect(bool selected) override;
    void OnDragStart() override;
    void OnDrag(Vector2 delta) override;
    void OnDragEnd() override;
    void OnDragOver(SceneObject& dragged) override;
    void OnDragOut(SceneObject& dragged) override;

    DESCRIBED(EventTrigger)
};

}
