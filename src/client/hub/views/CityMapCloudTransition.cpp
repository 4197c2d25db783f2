#include "client/hub/views/CityMapCloudTransition.h"

#include "base/ui/MultiTweener.h"

namespace tolvex {

DESCRIBE(CityMapCloudTransition) {
    d.Base<Component>()
        .Field("cloudCoverTweeners", &CityMapCloudTransition::cloudCoverTweeners)
        .Field("clouds", &CityMapCloudTransition::clouds)
        .Field("cloudCoverDuration", &CityMapCloudTransition::cloudCoverDuration);
}

void CityMapCloudTransition::StartTransitioning(bool gymToCity, const Completion<>& change) {
    const bool isSeen = viewingCity && *viewingCity != gymToCity && ActiveAndEnabled();
    viewingCity = gymToCity;
    if (!isSeen) return change();
    activeTransitionRoutine.Stop();
    activeTransitionRoutine = StartRoutine(Cover(change));
}

Routine CityMapCloudTransition::Cover(Completion<> change) {
    clouds->SetActive(true);
    cloudCoverTweeners->TweenAllForward();
    co_await Seconds(cloudCoverDuration);
    change();
    co_await NextFrame(); // the first picture of the new view takes a moment
    cloudCoverTweeners->TweenAllReverse();
    co_await Seconds(cloudCoverDuration);
    clouds->SetActive(false);
}

}
