#pragma once

#include "base/ui/MultiTweener.h"
#include "client/fights/TimeStretcher.h"

namespace tolvex {

// A film of the busy gym: starts close to a champion and ends with all training fighters in the background.
class TutorialGymCinematicDirector : public Component {
public:
    void StartCinematic(const Delegate<>& onFinished);
    // Jumps to the end without calling back.
    void SkipCinematic() { timeStretcher->SkipToLastSetting(); }

    DESCRIBED(TutorialGymCinematicDirector)

private:
    Ref<TimeStretcher> timeStretcher;
    Ref<ui::MultiTweener> boomTweeners; // move the camera
    Ref<SceneObject> showcase;          // the champion's place
};

}
