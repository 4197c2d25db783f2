#pragma once

#include "client/screens/views/PopupPanel.h"

namespace tolvex {

class NumberLerper;
class ProgressBarTweener;
namespace ui {
class Label;
}

// Shows progress towards an unlock and closes by itself. Derived popups, such as GymUnlockProgressPopup, call Init in
// their Refresh.
class BaseUnlockProgressPopup : public PopupPanel {
public:
    void Shown() override;

    DESCRIBED(BaseUnlockProgressPopup)

protected:
    void Init(std::int32_t oldValue, std::int32_t currentValue, std::int32_t maxProgress);
    // Not called if the popup was closed early.
    virtual void ActionWhenFinished() {}

    Ref<ui::Label> description;

private:
    Routine Display();

    Ref<NumberLerper> progress;
    Ref<ProgressBarTweener> bar;
    float initialDelay = 0.5F;
    float barFillDuration = 1;
    float timePerProgress = 3;

    std::int32_t startShowingValue = 0;
    std::int32_t targetShowingValue = 0;
    std::int32_t maxProgress = 1;
    RoutineHandle displaying;
};

}
