#pragma once

#include "base/engine/Component.h"

#include <vector>

namespace tolvex {

namespace ui {
class ScrollView;
}

// Moves the layers behind a bundle's screens up and down as the player swipes, the nearest one most.
class ScreenBundleParallax : public Component {
public:
    void Frame() override;

    DESCRIBED(ScreenBundleParallax)

private:
    Ref<SceneObject> scrollviewOwner; // gets its scroll view with the second screen
    Ref<ui::ScrollView> scrollview;
    std::vector<Ref<SceneObject>> targets;
    float maxMovement = 40;
    float movementReductionPerStep = 0.5F;
};

}
