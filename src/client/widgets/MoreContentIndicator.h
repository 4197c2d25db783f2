#pragma once

#include "base/engine/Component.h"

namespace tolvex {

namespace ui {
class Area;
class ScrollView;
}

// Signs beside a list that is longer than its view: there is more before, or behind.
class MoreContentIndicator : public Component {
public:
    void LateFrame() override;

    DESCRIBED(MoreContentIndicator)

private:
    Ref<ui::ScrollView> scrollview;
    Ref<ui::Area> content; // without what shines beyond it
    Ref<SceneObject> minIndicator; // at the left or upper end
    Ref<SceneObject> maxIndicator;
    float treshold = 30; // so many units may be out of view
};

}
