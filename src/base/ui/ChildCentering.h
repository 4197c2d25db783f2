#pragma once

#include "base/core/Event.h"
#include "base/engine/Component.h"

namespace tolvex::ui {

class ScrollView;

// Lets a scroll view come to rest only where a child of this object lies in its middle. It sits on the object whose
// children are the pages or rows.
class ChildCentering : public Component {
public:
    float springStrength = 8;
    // A drag further than so many pixels goes on to the next child, however near the old one is. 0: the nearest wins.
    float nextPageThreshold = 0;
    // The child that comes to the middle, or null when a drag begins.
    Event<SceneObject*> onCenter;
    Event<> onFinished;

    void Recenter();
    void CenterOn(SceneObject& child);

    void Started() override;
    void Destroyed() override;

    DESCRIBED(ChildCentering)

private:
    void HandleDragStarted();
    void Finish();
    std::vector<SceneObject*> Pages() const;

    Ref<ScrollView> scrollView;
    Ref<SceneObject> centered;
};

}
