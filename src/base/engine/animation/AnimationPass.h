#pragma once

#include "base/core/Trackable.h"

#include <set>
#include <string>
#include <vector>

namespace tolvex {

class Animator;

// Moves all animators that are in view, once a frame.
class AnimationPass : public Trackable {
public:
    static AnimationPass& Get();

    AnimationPass();
    void Add(Animator& animator);
    void Remove(Animator& animator);

    // Logged once for each name.
    void ReportUnheard(const std::string& call);

private:
    void Run(float seconds);

    std::vector<Animator*> animators; // with gaps where somebody left during a run
    bool running = false;
    std::set<std::string> unheard;
};

}
