#pragma once

#include "base/ui/Label.h"
#include "base/ui/Slider.h"
#include "base/ui/Sprite.h"
#include "shared/enums/CurrencyType.h"

namespace tolvex {

// How much of the gym's power goes into one currency, in tenths.
class GymStashSliderElement : public Component {
public:
    Event<> onValueChanged;

    void Init(CurrencyType shown, double priority);
    CurrencyType Currency() const { return currency; }
    int Points() const;
    // As far as it may go.
    void UpdateMaxCap(int availablePoints) { maxCapAvailable = Points() + availablePoints; }

    void ChangeItemPriority();

    DESCRIBED(GymStashSliderElement)

private:
    CurrencyType currency{};
    int maxCapAvailable = 10;
    Ref<ui::Sprite> itemIcon;
    Ref<ui::Label> itemName;
    Ref<ui::Label> yieldValue;
    Ref<ui::Label> percentageValue;
    Ref<ui::Slider> slider;
};

}
