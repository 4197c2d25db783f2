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

// One amount of a currency with its sign: a price, a reward, or what the player has. A tap explains the currency.
class CurrencyCountDisplay : public Component {
public:
    void Show(const CurrencyData& currency, bool addPlus, bool hideOnZero);
    void Hide() { Object().SetActive(false); }
    // The text stays.
    void ResetCount();

    // None and 0 before something was shown.
    CurrencyType Type() const { return currencyData ? currencyData->CurrencyType : CurrencyType::None; }
    std::int32_t Count() const { return currencyData ? currencyData->Count() : 0; }

    // Red where the player lacks something. Gives back what it was told.
    bool ToggleValidColor(bool valid);
    void SetGradientColor(Color bottomColor, Color topColor);

    // In place of the tip.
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
    // "×5" up to this amount, where `useXTimesPrefix` asks for it; perhaps only for what is counted one by one.
    std::int32_t maxAmountForXTimesPrefix = 0;
    bool useXTimesPrefix = false;
    bool selectiveCurrencyTypeForXTimesPrefix = false;
    bool useSmallSprite = false;
    bool shouldTintBasedOnRarity = false;
    float iconMaxWidth = 0; // 0: as wide as it is

    std::optional<CurrencyData> currencyData;
    std::optional<Color> originalColor;
    std::optional<float> iconHeight; // before it gave way
    Delegate<CurrencyType> onClick;
};

}
