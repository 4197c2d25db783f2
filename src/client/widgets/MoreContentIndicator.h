#pragma once

#include "base/engine/Component.h"

namespace tolvex {

namespace ui {
class Area;
class ScrollView;
}

// Indicators that a list has more content before or after the visible part.
class MoreContentIndicator : public Component {
public:
    float treshold = 30; // units that may be out of view without an indicator

    void LateFrame() override;

    DESCRIBED(MoreContentIndicator)

private:
    Ref<ui::ScrollView> scrollview;
    Ref<ui::Area> content;         // without effects that extend beyond it
    Ref<SceneObject> minIndicator; // at the left or top end
    Ref<SceneObject> maxIndicator;
};

}
