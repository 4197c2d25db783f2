#pragma once

#include "base/core/Event.h"
#include "base/engine/Component.h"

namespace tolvex::ui {

class ScrollView;

// Makes a scroll view stop only where a child of this object is centred. Add it to the parent of the pages or rows.
class ChildCentering : public Component {
public:
    float springStrength = 8;
    // A drag longer than this many pixels moves to the next child, even if the old one is nearer. 0: always the
    // nearest.
    float nextPageThreshold = 0;
    // The child to be centred, or null when a drag begins.
    Event<SceneObject*> onCenter;
    Event<> onFinished;

    void Recenter();
    void CenterOn(SceneObject& child);

    void Started() override;

    DESCRIBED(ChildCentering)

private:
    void HandleDragStarted();
    void Finish();
    std::vector<SceneObject*> Pages() const;

    Ref<ScrollView> scrollView;
    Ref<SceneObject> centered;
};

}
