/*
 * Gives one command to a group of tweens; GetListOfTweeners picks the group for the other methods.
 */
#include "base/ui/MultiTweener.h"

namespace tolvex::ui {

DESCRIBE(MultiTweener, Component) {
    FIELDS(customTweenList, shouldAlwaysStartReverseTweenFromEnd);
}

// The tree is searched only once, at the first request for All, so tweens added later aren't
// included. Refs that have become empty are skipped, and a dead object gives an empty list.
std::vector<Tween*> MultiTweener::GetListOfTweeners(Tweeners which) {
    std::vector<Tween*> living;
    if (!IsAlive()) return living;
    if (which == Tweeners::All && !searched) {
        for (Tween* tween : Object().GetComponentsInChildren<Tween>(Inactive::Include))
            tweenersInChildren.emplace_back(tween);
        searched = true;
    }
    for (const Ref<Tween>& tween : which == Tweeners::Listed ? customTweenList : tweenersInChildren)
        if (tween) living.push_back(tween.Get());
    return living;
}

void MultiTweener::TweenAllForward(Tweeners which) {
    for (Tween* tween : GetListOfTweeners(which)) {
        tween->SetFactor(0);
        tween->PlayForward();
    }
}

void MultiTweener::TweenAllReverse(Tweeners which) {
    for (Tween* tween : GetListOfTweeners(which)) {
        // Without the flag the factor stays as it is, so a tween that is halfway runs back from
        // there.
        if (shouldAlwaysStartReverseTweenFromEnd) tween->SetFactor(1);
        tween->PlayReverse();
    }
}

void MultiTweener::ResetAll(Tweeners which, bool resetToEnd) {
    for (Tween* tween : GetListOfTweeners(which)) {
        tween->SetAndApply(resetToEnd ? 1.F : 0.F);
        tween->SetEnabled(false);
    }
}

void MultiTweener::SetValueForAll(float value, Tweeners which) {
    // Kept even if the group is empty; playing and resetting don't change it.
    currentValue = value;
    for (Tween* tween : GetListOfTweeners(which))
        tween->SetAndApply(value);
}

}
