/*
 * Works out where a panel stands in the drawing order and which part of its content can be seen.
 * Both depend on the panels above: Depth asks upwards until a panel has its own value, and
 * FindClip intersects its rectangle with the outer result. LocalRect is the basis for
 * ConstrainOffset and Shows, which work in the panel's own coordinates, while FindClip works in
 * world coordinates.
 */
#include "base/ui/Panel.h"

#include "base/engine/World.h"
#include "base/ui/Canvas.h"

#include <algorithm>

namespace tolvex::ui {

namespace {

// The distance by which [low, high] must move to be within [from, to], or to cover it if it is longer.
float Constrain(float low, float high, float from, float to) {
    // After the swap, low and high are the view and from and to the content, so the differences
    // are reversed to still move the content. Content 1 to 11 in a view 0 to 4 gives -1 and then
    // covers it from 0 to 10.
    if (high - low > to - from) {
        std::swap(low, from);
        std::swap(high, to);
        return low < from ? low - from : high > to ? high - to : 0;
    }
    return low < from ? from - low : high > to ? to - high : 0;
}

}

DESCRIBE(Panel, Area) {
    FIELDS(depth, clipping, softness, padsSoftBorder);
}

int Panel::Depth() const {
    if (depth) return *depth;
    const Area* area = ParentArea();
    const Panel* panel = area ? area->GetPanel() : nullptr;
    return panel ? panel->Depth() : 0;
}

void Panel::SetDepth(std::optional<int> value) {
    // No depth and depth 0 are different values here, so changing between them also notifies the
    // canvas.
    if (value == depth) return;
    depth = value;
    Canvas::Get().DepthChanged();
}

int Panel::HighestDepth(const SceneObject* root) {
    // Starting at 0 means that negative depths are never returned.
    int highest = 0;
    const auto panels = root ? root->GetComponentsInChildren<Panel>() : World::Current().FindComponents<Panel>();
    for (const Panel* panel : panels)
        highest = std::max(highest, panel->Depth());
    return highest;
}

void Panel::SetClipOffset(Vector2 value) {
    clipOffset = value;
}

Rect Panel::LocalRect() const {
    if (width > 0 || height > 0) return Area::LocalRect();
    // Without its own size, it covers the area above it.
    const Area* area = ParentArea();
    // Only the direct parent's rectangle can be converted by subtracting the local position: with
    // its left edge at -100 and this panel at 30, the edge is at -130 here.
    if (!area || &area->Object() != Object().Parent()) return Area::LocalRect();
    const Rect outer = area->LocalRect();
    const Vector3 place = Object().LocalPosition();
    return {outer.x - place.x, outer.y - place.y, outer.width, outer.height};
}

Vector2 Panel::ConstrainOffset(Vector2 lowerLeft, Vector2 upperRight) const {
    const Rect area = LocalRect();
    const Vector2 border = padsSoftBorder && clipping == Clipping::Soft ? softness : Vector2();
    return {Constrain(lowerLeft.x, upperRight.x, area.x + border.x, area.Right() - border.x),
            Constrain(lowerLeft.y, upperRight.y, area.y + border.y, area.Top() - border.y)};
}

// Compares the bounding box of the area's corners with this panel's rectangle only, not with
// panels above. Merely touching an edge doesn't count as shown.
bool Panel::Shows(const Area& area) const {
    if (!Clips()) return true;
    const Rect own = LocalRect();
    Vector2 least{1e9F, 1e9F};
    Vector2 most{-1e9F, -1e9F};
    for (const Vector3 corner : area.WorldCorners()) {
        const Vector3 local = Object().ToLocal(corner);
        least = {std::min(least.x, local.x), std::min(least.y, local.y)};
        most = {std::max(most.x, local.x), std::max(most.y, local.y)};
    }
    return most.x > own.x && least.x < own.Right() && most.y > own.y && least.y < own.Top();
}

// Reads the outer panel's finalClip, so that one must be up to date first. A panel that doesn't
// clip passes it on unchanged.
void Panel::FindClip() {
    const Panel* outer = above ? above->panel : nullptr;
    finalClip = outer ? outer->finalClip : std::nullopt;
    if (!Clips()) return;
    const auto corners = WorldCorners();
    const Vector2 soft = clipping == Clipping::Soft ? softness * Object().Scale().XY() : Vector2();
    UiClip own{{corners[0].x, corners[0].y, corners[2].x - corners[0].x, corners[2].y - corners[0].y}, soft};
    if (finalClip) {
        const Rect& around = finalClip->area;
        const Vector2 low{std::max(own.area.x, around.x), std::max(own.area.y, around.y)};
        const Vector2 high{std::min(own.area.Right(), around.Right()), std::min(own.area.Top(), around.Top())};
        // Without an overlap the size would be negative: 0 to 10 within 12 to 20 gives -2, which
        // becomes an empty clip of width 0.
        own.area = {low.x, low.y, std::max(high.x - low.x, 0.F), std::max(high.y - low.y, 0.F)};
    }
    finalClip = own;
}

}
