#pragma once

#include "client/widgets/ProgressBarTweener.h"

namespace tolvex {

namespace ui {
class Tween;
}

// A success rate. The bar is empty for a moment and then fills quickly.
class StatisticsProgressBar : public ProgressBarTweener {
public:
    static constexpr float Pause = 0.3F;

    // Does nothing if the bar already shows this value.
    void StartAnimation(float endValue, float pause = Pause);

    void Hidden() override;

    DESCRIBED(StatisticsProgressBar)

private:
    void Fill();

    Ref<ui::Tween> flash;
    float lastEndValue = 0;
};

}
