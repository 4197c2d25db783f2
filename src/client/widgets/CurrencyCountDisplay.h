#pragma once

#include "base/core/Delegate.h"
#include "base/engine/Component.h"
#include "client/player/CurrencyData.h"

#include <optional>

namespace tolvex {

namespace ui {
class Label;
class Sprite;
}

// An amount of one currency with its icon: a price, a reward, or the player's balance. A tap explains the currency.
class CurrencyCountDisplay : public Component {
public:
    void Show(const CurrencyData& currency, bool hasPlus = false);
    void Hide() { Object().SetActive(false); }
    // Doesn't change the text.
    void ResetCount();

    // None and 0 before the first Show.
    CurrencyType Type() const { return currencyData ? currencyData->CurrencyType : CurrencyType::None; }
    std::int32_t Count() const { return currencyData ? currencyData->Count() : 0; }

    // Shows the amount in red if it isn't valid. Returns `valid`.
    bool ToggleValidColor(bool valid);
    void SetGradientColor(Color bottomColor, Color topColor);

    // Replaces the tip that a tap shows.
    void SetOnClickCurrency(const Delegate<CurrencyType>& action) { onClick = action; }
    void OnClickCurrency();
    bool IsTappable() const;

    DESCRIBED(CurrencyCountDisplay)

private:
    Ref<ui::Label> countLabel;
    Ref<ui::Sprite> icon;

    std::optional<CurrencyData> currencyData;
    std::optional<Color> originalColor;
    Delegate<CurrencyType> onClick;
};

}
