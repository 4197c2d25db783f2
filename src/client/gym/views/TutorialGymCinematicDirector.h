#pragma once

#include "base/ui/MultiTweener.h"
#include "client/fights/TimeStretcher.h"

namespace tolvex {

// A film of the busy gym: it begins close to whoever has just won in the arena, and ends with all who train behind him.
class TutorialGymCinematicDirector : public Component {
public:
    void StartCinematic(const Delegate<>& onFinished);
    // To where it ends. Nobody is told.
    void SkipCinematic() { timeStretcher->SkipToLastSetting(); }

    DESCRIBED(TutorialGymCinematicDirector)

private:
    Ref<TimeStretcher> timeStretcher;
    Ref<ui::MultiTweener> boomTweeners; // move the camera
    Ref<SceneObject> showcase;          // where he stands
};

}
