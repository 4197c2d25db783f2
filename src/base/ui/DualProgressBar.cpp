/*
 * Keeps a second value beside the bar's own and fills its sprite again whenever the bar is
 * refreshed.
 */
#include "base/ui/DualProgressBar.h"

namespace tolvex::ui {

DESCRIBE(DualProgressBar, ProgressBar) {
    FIELDS(gain, extraValue);
}

void DualProgressBar::SetExtraValue(float value) {
    extraValue = value;
    ForceUpdate();
}

void DualProgressBar::ForceUpdate() {
    ProgressBar::ForceUpdate();
    if (gain) Fill(*gain, extraValue);
}

}
