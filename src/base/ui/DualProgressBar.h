#pragma once

#include "base/ui/ProgressBar.h"

namespace tolvex::ui {

// A progress bar with a second value behind the first: a possible gain, or an earlier value.
class DualProgressBar : public ProgressBar {
public:
    float ExtraValue() const { return extraValue; }
    void SetExtraValue(float value);

    void ForceUpdate() override;

    DESCRIBED(DualProgressBar)

private:
    Ref<Sprite> gain; // reaches from the first value to the second
    float extraValue = 0;
};

}
