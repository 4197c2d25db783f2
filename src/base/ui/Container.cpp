/*
 * Decides when a layout runs and gives derived containers the sorted children and their sizes.
 * Shown and RepositionLater set a flag, and Arrange calls Reposition if it is set or the direction
 * has changed.
 */
#include "base/ui/Container.h"

#include "base/ui/Bounds.h"
#include "base/ui/RestingScale.h"

#include <algorithm>

namespace tolvex::ui {

DESCRIBE(Container, Widget) {
    FIELDS(sorting, hideInactive);
    d.Field("reposition", &Container::OnReposition);
}

void Container::Shown() {
    Widget::Shown();
    due = true;
}

void Container::Arrange() {
    Widget::Arrange();
    if (!due && ranFromRight == RunsFromRight()) return;
    // Cleared before the layout, so that a request made during Reposition counts for the next
    // pass.
    due = false;
    ranFromRight = RunsFromRight();
    Reposition();
}

std::vector<SceneObject*> Container::GetChildList() const {
    std::vector<SceneObject*> children;
    for (SceneObject* child : Object().Children())
        if (!hideInactive || child->ActiveSelf()) children.push_back(child);
    switch (sorting) {
    case ChildOrder::None:
        break;
    case ChildOrder::Alphabetic:
        std::ranges::stable_sort(children, {}, &SceneObject::Name);
        break;
    case ChildOrder::Horizontal:
        std::ranges::stable_sort(children, {}, [](const SceneObject* child) { return child->LocalPosition().x; });
        break;
    case ChildOrder::Vertical:
        // Negated, because y grows upwards and the topmost child comes first.
        std::ranges::stable_sort(children, {}, [](const SceneObject* child) { return -child->LocalPosition().y; });
        break;
    }
    return children;
}

Rect Container::RectOfChild(const SceneObject& child) {
    const auto bounds = BoundsOf(child, &child, Inactive::Include);
    // A child without any bounds counts as an empty rectangle at the origin.
    if (!bounds) return {};
    // With the current scale, a button that shrinks while pressed would shift its neighbours.
    const Vector3 scale = RestingScale(child);
    return {bounds->x * scale.x, bounds->y * scale.y, bounds->width * scale.x, bounds->height * scale.y};
}

void Container::PlaceChild(SceneObject& child, Vector2 position) {
    child.SetLocalPosition({position.x, position.y, child.LocalPosition().z});
}

}
