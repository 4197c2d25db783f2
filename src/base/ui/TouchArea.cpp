/*
 * Registers the touchable rectangle of an object with Pointers while it is shown, and answers
 * whether a pixel hits it and how far in front it lies.
 */
#include "base/ui/TouchArea.h"

#include "base/ui/Canvas.h"
#include "base/ui/Panel.h"
#include "base/ui/Pointers.h"
#include "base/ui/UICamera.h"
#include "base/ui/Widget.h"

#include <limits>

namespace tolvex::ui {

DESCRIBE(TouchArea, Component) {
    d.Field("touchPadding", &TouchArea::padding);
}

void TouchArea::Created() {
    // Its place in the drawing order is that of a widget.
    if (!GetComponent<Area>()) Object().AddComponent<Widget>();
}

void TouchArea::Shown() {
    Pointers::Get().areas.push_back(this);
    // No time minus infinity reaches a minimum duration, so the area counts as not yet seen.
    seenSince = std::numeric_limits<double>::infinity();
}

void TouchArea::Hidden() {
    Pointers& pointers = Pointers::Get();
    // Pointers holds plain addresses, so a hidden area must leave nothing behind there.
    std::erase(pointers.areas, this);
    if (pointers.lastClicked == &Object()) pointers.lastClicked = nullptr;
}

Rect TouchArea::LocalRect() const {
    const auto* area = GetComponent<Area>();
    const Rect own = area ? area->LocalRect() : Rect();
    return {own.x - padding.x, own.y - padding.y, own.width + 2 * padding.x, own.height + 2 * padding.y};
}

std::size_t TouchArea::Rank() const {
    Canvas::Get().Widgets();
    const auto* area = GetComponent<Area>();
    return area ? area->Rank() : 0;
}

bool TouchArea::Contains(const UICamera& camera, Vector2 pixel) const {
    const auto within = [&](const Rect& rect, const SceneObject& object) {
        const auto place = camera.ToLocal(pixel, object);
        return place && rect.Contains(*place);
    };
    if (!within(LocalRect(), Object())) return false;
    const auto* own = GetComponent<Area>();
    if (!own || own->FinalAlpha() < 0.001F) return false;
    // Starts with the object's own area and ends at the outermost one. Clipping rectangles have no
    // padding, so a touch in the padding fails where it lies outside a clipping panel, even the
    // object's own.
    for (const Area* area = own; area; area = area->ParentArea()) {
        const auto* panel = area->AsPanel();
        if (panel && panel->Clips() && !within(panel->LocalRect(), panel->Object())) return false;
    }
    return true;
}

}
