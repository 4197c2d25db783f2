#pragma once

#include "base/core/Delegate.h"
#include "base/engine/Component.h"
#include "base/engine/World.h"

#include <vector>

namespace tolvex {

// Makes the world run slower and faster, step by step, and then as ever.
class TimeStretcher : public Component {
public:
    // For each step its speed, how long it lasts, and how long the change to the next one takes; in real seconds.
    std::vector<Vector3> stretches;

    // What happens at a step: when it is reached, or already when the change to it begins.
    struct Cue {
        Delegate<> action;
        bool callOnTransition = true;
    };

    // Does nothing while it runs.
    void StartSequence(const Delegate<>& onFinish, std::vector<Cue> cues = {});
    // Rushes to the end, of which nobody is told.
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
