#pragma once

#include "base/engine/Template.h"

#include <optional>

namespace tolvex {

class CurrencyPrice;
namespace ui {
class Tween;
class Widget;
}

// Coins that fly to the player's balance after a purchase. If the screen doesn't show the balance, the effect adds its
// own display.
class CurrencyStorm : public Component {
public:
    void Init(const Ref<SceneObject>& source, const Ref<SceneObject>& target, std::optional<std::int32_t> coins = {});

    DESCRIBED(CurrencyStorm)

private:
    Routine Storm(Ref<SceneObject> source, Ref<SceneObject> target);
    void UpdateSecondTime();
    void TweenOut();

    TemplateOf<ui::Widget> coin;
    Ref<CurrencyPrice> currencyPrice;
    Ref<ui::Tween> currencyTweener; // fades it in and out
    std::int32_t baseAmount = 30;
    float secondUpdateTimer = 0.7F; // until the first coins arrive
    float selfDestructTimer = 1.5F;
};

}
