#pragma once

#include "base/ui/Label.h"
#include "base/ui/Slider.h"
#include "base/ui/Sprite.h"
#include "shared/enums/CurrencyType.h"

namespace tolvex {

// The share of the gym's power for one currency, in tenths.
class GymStashSliderElement : public Component {
public:
    Event<> onValueChanged;

    void Init(CurrencyType shown, double priority);
    CurrencyType Currency() const { return currency; }
    int Points() const;
    // Sets the limit from the remaining points.
    void UpdateMaxCap(int availablePoints) { maxCapAvailable = Points() + availablePoints; }

    // True if the player tries to use more points than are left.
    bool IsHeldBack() const { return isHeldBack; }

    void ChangeItemPriority();
    void OnInfoClicked();

    void Started() override;

    DESCRIBED(GymStashSliderElement)

private:
    void HandleThumb(bool isDown);
    void ShowThumb();

    CurrencyType currency{};
    int maxCapAvailable = 10;
    bool isHeldBack = false;
    bool isMoving = false;
    Ref<ui::Sprite> itemIcon;
    Ref<SceneObject> locked;
    Ref<ui::Label> itemName;
    Ref<ui::Label> yieldValue;
    Ref<ui::Label> percentageValue;
    Ref<ui::Slider> slider;
};

}
