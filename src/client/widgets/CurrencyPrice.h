#pragma once

#include "base/engine/Component.h"

#include <cstdint>

namespace tolvex {

namespace ui {
class Label;
class Tween;
}

// Cash and credits beside one another. By itself it shows what the player has and follows it; Init makes it a price.
class CurrencyPrice : public Component {
public:
    // Of a price only the amounts above 0 are shown.
    void Init(std::int32_t cashAmount, std::int32_t creditAmount, bool userCurrency = false);
    // A number that changes runs to its new value when it bounces.
    void UpdateValues(std::int32_t cashAmount, std::int32_t creditAmount, bool hideOnZero, bool bounce);
    void UpdateCurrencyExternal();
    // Keeps what it shows.
    void DetachFromUserCurrency();
    void ChangeColor(Color color);
    void SetFreePrice();

    void Shown() override;
    void Hidden() override;

    DESCRIBED(CurrencyPrice)

private:
    void Follow();
    void UpdateCurrencyFromSubscription(std::int64_t) { UpdateCurrencyExternal(); }
    static void Update(ui::Label& label, ui::Tween& flash, std::int32_t amount, bool hideOnZero, bool bounce);

    // Each lies beside its sign, and runs to its numbers.
    Ref<ui::Label> DollarsLabel;
    Ref<ui::Label> TokensLabel;
    Ref<ui::Tween> goldFlash;
    Ref<ui::Tween> creditFlash;
    bool syncedToTreasury = true;
    bool isFollowing = false;
    bool wasFilled = false;
};

}
