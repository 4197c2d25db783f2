#pragma once

#include "base/ui/Label.h"
#include "base/ui/ProgressBar.h"

namespace tolvex {

// The share of income-producing floor space taken by one kind of item.
class InventoryItemsMeter : public Component {
public:
    void UpdateMeter(int floorSpaceFilled, bool decorations);

    DESCRIBED(InventoryItemsMeter)

private:
    Ref<ui::ProgressBar> slider;
    Ref<ui::Label> sliderLabel;
    Ref<ui::Label> disclaimer;
};

}
