#pragma once

#include "base/core/Completion.h"
#include "base/engine/Component.h"

namespace tolvex {

namespace ui {
class MultiTweener;
}

// Clouds cover the screen, the view changes, and the clouds open again.
class CityMapCloudTransition : public Component {
public:
    // Without clouds for the first view, and for the view that is already shown.
    void StartTransitioning(bool gymToCity, const Completion<>& change);
    bool IsRunning() const { return activeTransitionRoutine.IsRunning(); }

    void Hidden() override;

    DESCRIBED(CityMapCloudTransition)

private:
    Routine Cover(bool gymToCity, Completion<> change);
    void BringGymBack();

    Ref<ui::MultiTweener> cloudCoverTweeners;
    Ref<SceneObject> clouds;
    float cloudCoverDuration = 0.4F;
    // For the gym's camera, which moves into the clouds and out of them.
    float zoomOutGymSpeedMultiplier = 8;
    float zoomInGymSpeedMultiplier = 3;
    bool isGymFar = false; // its camera has moved into the clouds
    std::optional<bool> viewingCity;
    RoutineHandle activeTransitionRoutine;
};

}
