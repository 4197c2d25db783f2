#pragma once

#include "base/ui/Tween.h"

namespace tolvex::ui {

enum class Tweeners : bool { All, Listed };

// Controls several tweens as one: those on its object and below it, or the ones listed in the template.
class MultiTweener : public Component {
public:
    std::vector<Ref<Tween>> customTweenList;
    bool shouldAlwaysStartReverseTweenFromEnd = true;

    void TweenAllForward(Tweeners which = Tweeners::All);
    void TweenAllReverse(Tweeners which = Tweeners::All);
    void ResetAll(Tweeners which = Tweeners::All, bool resetToEnd = false);
    void SetValueForAll(float value, Tweeners which = Tweeners::All);

    float CurrentValue() const { return currentValue; }
    std::vector<Tween*> GetListOfTweeners(Tweeners which);

    DESCRIBED(MultiTweener)

private:
    std::vector<Ref<Tween>> tweenersInChildren;
    bool searched = false;
    float currentValue = 0;
};

}
