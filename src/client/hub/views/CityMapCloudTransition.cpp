#include "client/hub/views/CityMapCloudTransition.h"

#include "base/core/Guarded.h"
#include "base/engine/Stage.h"
#include "base/ui/MultiTweener.h"
#include "client/gym/GymHooks.h"

#include <utility>

namespace tolvex {

DESCRIBE(CityMapCloudTransition, Component) {
    FIELDS(cloudCoverTweeners, clouds, cloudCoverDuration, zoomOutGymSpeedMultiplier, zoomInGymSpeedMultiplier);
}

void CityMapCloudTransition::StartTransitioning(bool gymToCity, const Completion<>& change) {
    const bool isSeen = viewingCity && *viewingCity != gymToCity && ActiveAndEnabled();
    viewingCity = gymToCity;
    if (!isSeen) return change();
    activeTransitionRoutine.Stop();
    activeTransitionRoutine = StartRoutine(Cover(gymToCity, change));
}

// Another screen covers this one before the clouds have gone.
void CityMapCloudTransition::Hidden() {
    clouds->SetActive(false);
    BringGymBack();
}

// The gym's camera pauses while it is hidden, so it zooms in when the player returns, whichever way they take.
void CityMapCloudTransition::BringGymBack() {
    if (std::exchange(isGymFar, false)) SlideGymCamera(true, zoomInGymSpeedMultiplier);
}

Routine CityMapCloudTransition::Cover(bool gymToCity, Completion<> change) {
    clouds->SetActive(true);
    if (gymToCity) {
        SlideGymCamera(false, zoomOutGymSpeedMultiplier);
        isGymFar = true;
    }
    cloudCoverTweeners->TweenAllForward();
    co_await Seconds(cloudCoverDuration);
    Guarded("a change behind the clouds", change); // they must still go
    BringGymBack();
    do {
        co_await NextFrame();
    } while (Stage::Get().IsPreparing()); // the first frame of the new view takes a moment
    cloudCoverTweeners->TweenAllReverse();
    co_await Seconds(cloudCoverDuration);
    clouds->SetActive(false);
}

}
