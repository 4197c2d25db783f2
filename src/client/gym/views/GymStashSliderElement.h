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

    // The player wants more for it than is left.
    bool IsHeldBack() const { return isHeldBack; }

    void ChangeItemPriority();
    void OnInfoClicked();

    void Started() override;

    DESCRIBED(GymStashSliderElement)

private:
    void HandleThumb(bool isDown);

    CurrencyType currency{};
    int maxCapAvailable = 10;
    bool isHeldBack = false;
    Ref<ui::Sprite> itemIcon;
    Ref<ui::Label> itemName;
    Ref<ui::Label> yieldValue;
    Ref<ui::Label> percentageValue;
    Ref<ui::Slider> slider;
};

}
