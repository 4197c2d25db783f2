#pragma once

#include "base/core/Completion.h"
#include "base/engine/Component.h"

namespace tolvex {

namespace ui {
class MultiTweener;
}

// Clouds close over the screen, the view changes, and they open again.
class CityMapCloudTransition : public Component {
public:
    // Changes it at once when this is the first view, or the one that is shown already.
    void StartTransitioning(bool gymToCity, const Completion<>& change);
    bool IsRunning() const { return activeTransitionRoutine.IsRunning(); }

    DESCRIBED(CityMapCloudTransition)

private:
    Routine Cover(bool gymToCity, Completion<> change);

    Ref<ui::MultiTweener> cloudCoverTweeners;
    Ref<SceneObject> clouds;
    float cloudCoverDuration = 0.4F;
    // Of the gym's camera, which sinks into the clouds and comes out of them.
    float zoomOutGymSpeedMultiplier = 8;
    float zoomInGymSpeedMultiplier = 3;
    std::optional<bool> viewingCity;
    RoutineHandle activeTransitionRoutine;
};

}
