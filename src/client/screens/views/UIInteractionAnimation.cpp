/*
 * Drives a widget's animator from its preset: a trigger when it appears and a bool for the pressed
 * state. Created connects the components on the same object, Started begins the appearance if
 * animateOnStart is set, and TimingRelay passes the end of a clip on to a listener above. The
 * animator, the interaction element and the parameter names may each be missing, and then that
 * part does nothing.
 */
#include "client/screens/views/UIInteractionAnimation.h"

#include "base/engine/animation/Animator.h"
#include "client/screens/views/UIInteractionElement.h"

namespace tolvex {

DESCRIBE(UIInteractionAnimationPreset) {
    d.Field("animator", &UIInteractionAnimationPreset::animator)
        .Field("animationAppearTrigger", &UIInteractionAnimationPreset::animationAppearTrigger)
        .Field("animationStatePress", &UIInteractionAnimationPreset::animationStatePress);
}

DESCRIBE(UIInteractionAnimation) {
    d.Base<Component>()
        .Field("animateOnStart", &UIInteractionAnimation::animateOnStart)
        .Field("animationData", &UIInteractionAnimation::animationData)
        .Handler("TimingRelay", &UIInteractionAnimation::TimingRelay);
}

void UIInteractionAnimation::Created() {
    animator = GetComponent<Animator>();
    // A controller already set on the animator wins over the preset's.
    if (animator && !animator->Controller() && animationData.animator.Get())
        animator->SetController(animationData.animator.Get());
    auto* element = GetComponent<UIInteractionElement>();
    if (!element) return;
    element->OnPressed += {this, &UIInteractionAnimation::HandlePressed};
    element->OnReleased += {this, &UIInteractionAnimation::HandleReleased};
    element->OnDragedOut += {this, &UIInteractionAnimation::HandleReleased};
}

void UIInteractionAnimation::Started() {
    if (animateOnStart) StartRoutine(Appear());
}

Routine UIInteractionAnimation::Appear() {
    co_await EndOfFrame();
    if (animator && !animationData.animationAppearTrigger.empty())
        animator->SetTrigger(animationData.animationAppearTrigger);
}

void UIInteractionAnimation::SetPressed(bool pressed) {
    if (animator && !animationData.animationStatePress.empty())
        animator->SetBool(animationData.animationStatePress, pressed);
}

void UIInteractionAnimation::TimingRelay(const std::string& anim) {
    // Without a listener above, the end of the clip is dropped.
    if (auto* listener = Object().GetComponentInParent<AnimationListener>()) listener->AnimationFinished(anim);
}

}
