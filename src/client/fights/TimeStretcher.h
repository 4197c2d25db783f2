#pragma once

#include "base/core/Delegate.h"
#include "base/engine/Component.h"
#include "base/engine/World.h"

#include <vector>

namespace tolvex {

// Changes the game speed step by step, then restores it.
class TimeStretcher : public Component {
public:
    // For each step: the speed, its duration, and the duration of the transition to the next step, in real seconds.
    std::vector<Vector3> stretches;

    // Runs an action when a step is reached, or when the transition to it begins.
    struct Cue {
        Delegate<> action;
        bool callOnTransition = true;
    };

    // Does nothing while a sequence is running.
    void StartSequence(const Delegate<>& onFinish, std::vector<Cue> cues = {});
    // Jumps to the end without calling `onFinish`.
    void SkipToLastSetting();

    DESCRIBED(TimeStretcher)

private:
    Routine Play(Delegate<> onFinish, std::vector<Cue> cues);
    Routine Rush();
    Routine Change(float from, float to, float seconds);
    void Run(float scale);

    RoutineHandle sequence;
    Time::ScaleHold speed;
};

}
