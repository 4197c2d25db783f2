/*
 * Moves the object to the chosen edge of the bounds around parentOfWidgets, on request through
 * Adapt or in each late frame with adaptOnUpdate.
 */
#include "client/screens/views/AdaptToLargest.h"

#include "base/ui/Bounds.h"

namespace tolvex {

DESCRIBE(AdaptToLargest) {
    d.Base<Component>()
        .Field("edgeToAttachTo", &AdaptToLargest::edgeToAttachTo)
        .Field("parentOfWidgets", &AdaptToLargest::parentOfWidgets)
        .Field("adaptOnUpdate", &AdaptToLargest::adaptOnUpdate)
        .Field("offset", &AdaptToLargest::offset);
}

void AdaptToLargest::LateFrame() {
    if (adaptOnUpdate) Adapt();
}

void AdaptToLargest::Adapt() {
    const std::optional<Rect> bounds = ui::BoundsOf(*parentOfWidgets);
    // Without bounds there is no edge to attach to, so the object keeps its position.
    if (!bounds) return;
    Vector3 place = Object().LocalPosition() + Vector3(offset);
    place.z = 0;
    switch (edgeToAttachTo) {
    case ui::Pivot::Top:
        // The bounds replace only the coordinate across the edge: a top at 300 with an offset of
        // 10 gives 310.
        place.y = bounds->Top() + offset.y;
        break;
    case ui::Pivot::Bottom:
        place.y = bounds->y + offset.y;
        break;
    case ui::Pivot::Left:
        place.x = bounds->x + offset.x;
        break;
    case ui::Pivot::Right:
        place.x = bounds->Right() + offset.x;
        break;
    // Other pivots don't name a single edge and leave the object in place.
    default:
        return;
    }
    Object().SetLocalPosition(place);
}

}
