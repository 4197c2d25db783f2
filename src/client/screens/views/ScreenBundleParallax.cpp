/*
 * Shifts layers vertically as a bundle scrolls, each by a fraction of the previous layer's
 * movement.
 */
#include "client/screens/views/ScreenBundleParallax.h"

#include "base/ui/ScrollView.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(ScreenBundleParallax) {
    d.Base<Component>()
        .Field("scrollviewOwner", &ScreenBundleParallax::scrollviewOwner)
        .Field("targets", &ScreenBundleParallax::targets)
        .Field("maxMovement", &ScreenBundleParallax::maxMovement)
        .Field("movementReductionPerStep", &ScreenBundleParallax::movementReductionPerStep);
}

void ScreenBundleParallax::Frame() {
    // The first frame only looks up the scroll view; movement starts on the next.
    if (!scrollview) {
        scrollview = scrollviewOwner->GetComponent<ui::ScrollView>();
        return;
    }
    // With maxMovement 100 and a reduction of 0.5, two targets sit at 100 and 50 at the start, 0
    // in the middle, and -100 and -50 at the end.
    float movement = maxMovement * (1 - 2 * std::clamp(scrollview->GetCurrentScrollPosition(), 0.F, 1.F));
    for (const Ref<SceneObject>& target : targets) {
        if (!target) continue;
        Vector3 place = target->LocalPosition();
        place.y = movement;
        target->SetLocalPosition(place);
        movement *= movementReductionPerStep;
    }
}

}
