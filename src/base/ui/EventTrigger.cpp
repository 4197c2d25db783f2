/*
 * Passes the pointer calls of its object on to events that take no arguments, so subscribers learn
 * neither the distance of a drag nor the dragged object. Calls with a flag, such as OnHover and
 * OnPress, are split into two events. The field names in the description are those under which
 * templates subscribe.
 */
#include "base/ui/EventTrigger.h"

#include "base/core/Process.h"
#include "base/ui/Clicks.h"
#include "base/ui/TouchArea.h"

namespace tolvex::ui {

DESCRIBE(EventTrigger, Component) {
    d.Field("hoverOver", &EventTrigger::onHoverOver)
        .Field("hoverOut", &EventTrigger::onHoverOut)
        .Field("press", &EventTrigger::onPress)
        .Field("release", &EventTrigger::onRelease)
        .Field("select", &EventTrigger::onSelect)
        .Field("deselect", &EventTrigger::onDeselect)
        .Field("click", &EventTrigger::onClick)
        .Field("doubleClick", &EventTrigger::onDoubleClick)
        .Field("dragStart", &EventTrigger::onDragStart)
        .Field("dragEnd", &EventTrigger::onDragEnd)
        .Field("dragOver", &EventTrigger::onDragOver)
        .Field("dragOut", &EventTrigger::onDragOut)
        .Field("drag", &EventTrigger::onDrag);
}

void EventTrigger::Created() {
    Object().GetOrAddComponent<TouchArea>();
}

void EventTrigger::OnHover(bool over) {
    (over ? onHoverOver : onHoverOut).RaiseEach();
}
void EventTrigger::OnPress(bool down) {
    (down ? onPress : onRelease).RaiseEach();
}
void EventTrigger::OnClick() {
    // Listeners to the clicks of all triggers come first and receive the object, before this
    // trigger's own subscribers can change anything. A double click isn't reported there.
    Process::Get<Clicks>().onClicked.RaiseEach(Object());
    onClick.RaiseEach();
}
void EventTrigger::OnDoubleClick() {
    onDoubleClick.RaiseEach();
}
void EventTrigger::OnSelect(bool selected) {
    (selected ? onSelect : onDeselect).RaiseEach();
}
void EventTrigger::OnDragStart() {
    onDragStart.RaiseEach();
}
void EventTrigger::OnDrag(Vector2) {
    onDrag.RaiseEach();
}
void EventTrigger::OnDragEnd() {
    onDragEnd.RaiseEach();
}
void EventTrigger::OnDragOver(SceneObject&) {
    onDragOver.RaiseEach();
}
void EventTrigger::OnDragOut(SceneObject&) {
    onDragOut.RaiseEach();
}

}
