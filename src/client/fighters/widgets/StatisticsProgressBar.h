#pragma once

#include "client/widgets/ProgressBarTweener.h"

namespace tolvex {

namespace ui {
class Tween;
}

// How often something has worked. It is empty for a moment, then it fills in a flash.
class StatisticsProgressBar : public ProgressBarTweener {
public:
    static constexpr float Pause = 0.3F;

    // What stands there already stays.
    void StartAnimation(float endValue, float pause = Pause);

    void Hidden() override;

    DESCRIBED(StatisticsProgressBar)

private:
    void Fill();

    Ref<ui::Tween> flash;
    float lastEndValue = 0;
};

}
