#pragma once

#include "base/engine/Component.h"
#include "base/ui/Pivot.h"

namespace tolvex {

// Keeps its object at one edge of everything that can be seen below another.
class AdaptToLargest : public Component {
public:
    void Adapt();
    void LateFrame() override;

    DESCRIBED(AdaptToLargest)

private:
    ui::Pivot edgeToAttachTo = ui::Pivot::Right;
    Ref<SceneObject> parentOfWidgets;
    bool adaptOnUpdate = false;
    Vector2 offset;
};

}
