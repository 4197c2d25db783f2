/*
 * Advances the registered animators when the world raises OnAnimate, each in its own Guarded call,
 * with real time for those that ignore the time scale.
 */
#include "base/engine/animation/AnimationPass.h"

#include "base/core/Guarded.h"
#include "base/core/Log.h"
#include "base/engine/World.h"
#include "base/engine/animation/Animator.h"

#include <algorithm>

namespace tolvex {

AnimationPass& AnimationPass::Get() {
    return Process::Get<AnimationPass>();
}

AnimationPass::AnimationPass() {
    World::Current().OnAnimate += {this, &AnimationPass::Run};
}

void AnimationPass::Add(Animator& animator) {
    animators.push_back(&animator);
}

void AnimationPass::Remove(Animator& animator) {
    // Erasing during Run would shift later animators forward and make the loop skip one, so a null
    // holds the place.
    if (running)
        std::ranges::replace(animators, &animator, nullptr);
    else
        std::erase(animators, &animator);
}

void AnimationPass::Run(float seconds) {
    const float realSeconds = World::Current().GetTime().RealDelta();
    running = true;
    // Counting by index lets handlers add animators meanwhile: the list may reallocate, and new
    // entries still run in this pass.
    for (std::size_t i = 0; i < animators.size(); ++i) {
        Animator* const animator = animators[i];
        if (!animator) continue;
        Guarded("an animation", [&] { animator->Advance(animator->ignoresTimeScale ? realSeconds : seconds); });
    }
    running = false;
    std::erase(animators, nullptr);
}

void AnimationPass::ReportUnheard(const std::string& call) {
    if (unheard.insert(call).second)
        Log::w("An animation calls " + call + ", but no component has this handler.", LogGroup::Assets);
}

}
