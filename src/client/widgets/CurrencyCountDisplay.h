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
    void Show(const CurrencyData& currency, bool addPlus, bool hideOnZero);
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
    std::string Wording(bool addPlus) const;
    void ShowIcon();
    void TintBasedOnRarity();
    void TryToShowBonus();

    Ref<ui::Label> countLabel;
    Ref<ui::Sprite> icon;
    Ref<ui::Sprite> rarityEdge;
    Ref<ui::Label> bonusCountLabel;
    Ref<ui::Label> bonusChanceLabel;
    // With `useXTimesPrefix`, amounts up to this one read "×5"; optionally only for countable currencies.
    std::int32_t maxAmountForXTimesPrefix = 0;
    bool useXTimesPrefix = false;
    bool selectiveCurrencyTypeForXTimesPrefix = false;
    bool useSmallSprite = false;
    bool shouldTintBasedOnRarity = false;
    float iconMaxWidth = 0; // 0: no limit

    std::optional<CurrencyData> currencyData;
    std::optional<Color> originalColor;
    std::optional<float> iconHeight; // before the icon was shrunk
    Delegate<CurrencyType> onClick;
};

}
