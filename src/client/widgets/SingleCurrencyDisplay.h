#pragma once

#include "client/player/CurrencyData.h"
#include "client/widgets/BaseCurrencyDisplay.h"

#include <span>

namespace tolvex {

class CurrencyCountDisplay;

// One amount where a screen has a place for it.
//   price->Init(CurrencyData(CurrencyType::Credits, 12), true); // red for as long as the player lacks it
class SingleCurrencyDisplay : public BaseCurrencyDisplay {
public:
    void Init(const CurrencyData& currencyData, bool subscribeToUserCurrencyChanges = false, bool blink = false);
    void Init(const ItemIdCount& currency, bool blink = false) { Init(CurrencyData(currency), false, blink); }
    // The first that is more than 0.
    void Init(std::span<const ItemIdCount> currencies, bool blink = false);
    void InitWithInfoOnTap(const ItemIdCount& currency, bool blink = false);
    // As it is now.
    void ShowUserCurrency(CurrencyType type, bool tapForInfoPopup = false, bool blink = false);
    void Hide();

    // Red from then on for as long as it is too much for the player.
    void ValidateAmountAgainstUserCurrencies();
    void ValidateAmountAgainstGivenCurrency(const ItemIdCount& givenCurrency);

    CurrencyCountDisplay& DisplayItem() const { return *displayItem; }

    void Destroyed() override;

    DESCRIBED(SingleCurrencyDisplay)

private:
    void ValidateCurrency(std::int64_t) { ValidateAmountAgainstUserCurrencies(); }
    void Follow(CurrencyType type);

    Ref<CurrencyCountDisplay> displayItem;
    CurrencyType followed = CurrencyType::None; // the balance that it is held against
};

}
