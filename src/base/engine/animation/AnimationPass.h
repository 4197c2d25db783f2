#pragma once

#include "base/core/Trackable.h"

#include <set>
#include <string>
#include <vector>

namespace tolvex {

class Animator;

// Updates all visible animators once per frame.
class AnimationPass : public Trackable {
public:
    static AnimationPass& Get();

    AnimationPass();
    void Add(Animator& animator);
    void Remove(Animator& animator);

    // Logs each name only once.
    void ReportUnheard(const std::string& call);

private:
    void Run(float seconds);

    std::vector<Animator*> animators; // with gaps for animators removed during an update
    bool running = false;
    std::set<std::string> unheard;
};

}
