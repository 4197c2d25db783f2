#pragma once

#include "base/engine/Asset.h"
#include "base/engine/Component.h"
#include "base/engine/animation/AnimatorController.h"

#include <string>

namespace tolvex {

class Animator;
class UIInteractionElement;

// Hears of the end of an animation below it.
class AnimationListener {
public:
    virtual void AnimationFinished(const std::string& anim) = 0;

protected:
    ~AnimationListener() = default;
};

// How widgets appear and answer a press, for those that need more than a button's own movement.
struct UIInteractionAnimationPreset {
    Asset<AnimatorController> animator;
    std::string animationAppearTrigger;
    std::string animationStatePress;

    DESCRIBED(UIInteractionAnimationPreset)
};

class UIInteractionAnimation : public Component {
public:
    const UIInteractionAnimationPreset& AnimationData() const { return animationData; }
    // Clips call it at their end.
    void TimingRelay(const std::string& anim);

    void Created() override;
    void Started() override;

    DESCRIBED(UIInteractionAnimation)

private:
    void HandlePressed(UIInteractionElement&) { SetPressed(true); }
    void HandleReleased(UIInteractionElement&) { SetPressed(false); }
    void SetPressed(bool pressed);
    Routine Appear();

    bool animateOnStart = false;
    UIInteractionAnimationPreset animationData;
    Ref<Animator> animator;
};

}
