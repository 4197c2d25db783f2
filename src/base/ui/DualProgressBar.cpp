#include "base/ui/DualProgressBar.h"

namespace tolvex::ui {

DESCRIBE(DualProgressBar) {
    d.Base<ProgressBar>().Field("gain", &DualProgressBar::gain).Field("extraValue", &DualProgressBar::extraValue);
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
