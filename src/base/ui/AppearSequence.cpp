/*
 * Gives each active child a TweenAlpha from 0 to its final alpha, with delays that grow by
 * `frequency`: 0, 0.07, 0.14 by default.
 */
#include "base/ui/AppearSequence.h"

#include "base/ui/Area.h"
#include "base/ui/TweenAlpha.h"

namespace tolvex::ui {

DESCRIBE(AppearSequence, Component) {
    FIELDS(frequency, duration);
}

void AppearSequence::Play() {
    float delay = 0;
    for (SceneObject* child : Object().Children()) {
        if (!child->ActiveSelf()) continue;
        // If the last animation was interrupted, use its final value.
        const auto* before = child->GetComponent<TweenAlpha>();
        const auto* area = child->GetComponent<Area>();
        const float end = before && before->Enabled() ? before->to : area ? area->Alpha() : 1;
        auto* appear = child->GetOrAddComponent<TweenAlpha>();
        appear->from = 0;
        appear->to = end;
        appear->duration = duration;
        appear->delay = delay;
        // Sets the start now, so that a child waiting for its delay isn't seen at its old alpha.
        appear->SetAndApply(0);
        appear->PlayForward();
        delay += frequency;
    }
}

}
