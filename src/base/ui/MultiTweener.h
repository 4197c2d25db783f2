#pragma once

#include "base/ui/Tween.h"

namespace tolvex::ui {

// Controls several tweens as one: those on its object and below it, or the ones listed in the template.
class MultiTweener : public Component {
public:
    std::vector<Ref<Tween>> customTweenList;
    bool shouldAlwaysStartReverseTweenFromEnd = true;

    void TweenAllForward(bool useSpecificTweeners = false);
    void TweenAllReverse(bool useSpecificTweeners = false);
    void ResetAll(bool useSpecificTweeners = false, bool resetToEnd = false);
    void SetValueForAll(float value, bool useSpecificTweeners = false);

    float CurrentValue() const { return currentValue; }
    std::vector<Tween*> GetListOfTweeners(bool useSpecific);

    DESCRIBED(MultiTweener)

private:
    std::vector<Ref<Tween>> tweenersInChildren;
    bool searched = false;
    float currentValue = 0;
};

}
