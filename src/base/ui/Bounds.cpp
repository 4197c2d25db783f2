/*
 * Walks down an object tree and grows a box around the corners of its widgets, converted to the
 * coordinates of `relativeTo`. A clipping panel below the top adds its own rectangle in place of
 * its children.
 */
#include "base/ui/Bounds.h"

#include "base/ui/Panel.h"
#include "base/ui/Widget.h"

#include <algorithm>

namespace tolvex::ui {

namespace {

struct Collector {
    const SceneObject& relativeTo;
    Inactive inactive;
    // The limits start inverted, so that the first point replaces both.
    Vector2 least{1e9F, 1e9F};
    Vector2 most{-1e9F, -1e9F};
    bool any = false;

    void Add(const Area& area, bool asPoint) {
        const auto corners = area.WorldCorners();
        // A point adds just the object's position, whatever the size of the widget.
        const auto count = asPoint ? 1 : corners.size();
        for (std::size_t i = 0; i < count; ++i) {
            const Vector3 corner = relativeTo.ToLocal(asPoint ? area.Object().Position() : corners[i]);
            least = {std::min(least.x, corner.x), std::min(least.y, corner.y)};
            most = {std::max(most.x, corner.x), std::max(most.y, corner.y)};
        }
        any = true;
    }

    void Visit(const SceneObject& object, bool isTop) {
        if (inactive == Inactive::Skip && !object.ActiveInHierarchy()) return;
        for (const auto& component : object.Components()) {
            // The content of a clipping panel can't extend beyond it.
            if (const auto* panel = dynamic_cast<const Panel*>(component.get()); panel && panel->Clips() && !isTop)
                return Add(*panel, false);
            // A disabled widget adds nothing, but its children are still visited.
            if (const auto* widget = dynamic_cast<const Widget*>(component.get()); widget && widget->Enabled())
                Add(*widget, widget->excludeMe);
        }
        for (const SceneObject* child : object.Children())
            Visit(*child, false);
    }
};

}

std::optional<Rect> BoundsOf(const SceneObject& content, const SceneObject* relativeTo, Inactive inactive) {
    Collector collector{relativeTo ? *relativeTo : content, inactive};
    // As the top, `content` may itself be a clipping panel, and its children are still measured.
    collector.Visit(content, true);
    if (!collector.any) return std::nullopt;
    // Widgets from -20 to 30 and from 10 to 80 give x -20 and width 100.
    return Rect{collector.least.x, collector.least.y, collector.most.x - collector.least.x,
                collector.most.y - collector.least.y};
}

}
