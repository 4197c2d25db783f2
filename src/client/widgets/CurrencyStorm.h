#pragma once

#include "base/engine/Template.h"

#include <optional>

namespace tolvex {

class CurrencyPrice;
namespace ui {
class Tween;
class Widget;
}

// Coins that fly to the player's money after he has bought some. Where the screen does not show his money the storm
// brings a display of its own.
class CurrencyStorm : public Component {
public:
    void Init(const Ref<SceneObject>& source, const Ref<SceneObject>& target, std::optional<std::int32_t> coins = {});

    DESCRIBED(CurrencyStorm)

private:
    Routine Storm(Ref<SceneObject> source, Ref<SceneObject> target);
    void UpdateSecondTime();
    void TweenOut();
    void SelfDestruct() { Object().Destroy(); }

    TemplateOf<ui::Widget> coin;
    Ref<CurrencyPrice> currencyPrice;
    Ref<ui::Tween> currencyTweener; // fades it in and out
    std::int32_t baseAmount = 30;
    float secondUpdateTimer = 0.7F; // until the first coins arrive
    float selfDestructTimer = 1.5F;
    bool shouldSelfDestruct = true;
};

}
