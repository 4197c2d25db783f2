#pragma once

#include "base/ui/Tween.h"

namespace tolvex::ui {

// Plays tweens one after another, each followed by its pause: for results that come step by step. It plays its list once.
class TweenSequencer : public Component {
public:
    std::vector<Ref<Tween>> tweens;
    std::vector<float> delays; // in seconds; a negative one skips its tween

    void Init(Delegate<> done);
    // Shows the end of all of them.
    void FastForward();

    DESCRIBED(TweenSequencer)

private:
    Routine Run();

    std::size_t index = 0;
    Delegate<> doneCallback;
    RoutineHandle routine;
};

}
