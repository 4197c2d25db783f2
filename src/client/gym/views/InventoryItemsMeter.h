#pragma once

#include "base/ui/Label.h"
#include "base/ui/ProgressBar.h"

namespace tolvex {

// How much of the floor that brings something in is taken by things of one kind.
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
