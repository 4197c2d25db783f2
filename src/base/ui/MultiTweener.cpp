#include "base/ui/MultiTweener.h"

namespace tolvex::ui {

DESCRIBE(MultiTweener) {
    d.Base<Component>()
        .Field("customTweenList", &MultiTweener::customTweenList)
        .Field("shouldAlwaysStartReverseTweenFromEnd", &MultiTweener::shouldAlwaysStartReverseTweenFromEnd);
}

std::vector<Tween*> MultiTweener::GetListOfTweeners(bool useSpecific) {
    std::vector<Tween*> living;
    if (!IsAlive()) return living;
    if (!useSpecific && !searched) {
        for (Tween* tween : Object().GetComponentsInChildren<Tween>(Inactive::Include))
            tweenersInChildren.emplace_back(tween);
        searched = true;
    }
    for (const Ref<Tween>& tween : useSpecific ? customTweenList : tweenersInChildren)
        if (tween) living.push_back(tween.Get());
    return living;
}

void MultiTweener::TweenAllForward(bool useSpecificTweeners) {
    for (Tween* tween : GetListOfTweeners(useSpecificTweeners)) {
        tween->SetFactor(0);
        tween->PlayForward();
    }
}

void MultiTweener::TweenAllReverse(bool useSpecificTweeners) {
    for (Tween* tween : GetListOfTweeners(useSpecificTweeners)) {
        if (shouldAlwaysStartReverseTweenFromEnd) tween->SetFactor(1);
        tween->PlayReverse();
    }
}

void MultiTweener::ResetAll(bool useSpecificTweeners, bool resetToEnd) {
    for (Tween* tween : GetListOfTweeners(useSpecificTweeners)) {
        tween->SetAndApply(resetToEnd ? 1.F : 0.F);
        tween->SetEnabled(false);
    }
}

void MultiTweener::SetValueForAll(float value, bool useSpecificTweeners) {
    currentValue = value;
    for (Tween* tween : GetListOfTweeners(useSpecificTweeners))
        tween->SetAndApply(value);
}

}
