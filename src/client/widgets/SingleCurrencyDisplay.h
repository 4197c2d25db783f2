#pragma once

#include "client/player/CurrencyData.h"
#include "client/widgets/BaseCurrencyDisplay.h"

#include <span>

namespace tolvex {

class CurrencyCountDisplay;

// Shows one amount at a fixed place on a screen.
//   price->Init(CurrencyData(CurrencyType::Credits, 12));
//   price->ValidateAmountAgainstUserCurrencies(); // red while the player can't afford it
class SingleCurrencyDisplay : public BaseCurrencyDisplay {
public:
    void Init(const CurrencyData& currencyData);
    void Init(const ItemIdCount& currency) { Init(CurrencyData(currency)); }
    // Shows the first amount above 0.
    void Init(std::span<const ItemIdCount> currencies);
    // Shows the current balance and doesn't update it. A tap explains the currency.
    void ShowUserCurrency(CurrencyType type);
    void Hide();

    // From now on, shows the amount in red while the player can't afford it.
    void ValidateAmountAgainstUserCurrencies();
    void ValidateAmountAgainstGivenCurrency(const ItemIdCount& givenCurrency);

    CurrencyCountDisplay& DisplayItem() const { return *displayItem; }

    DESCRIBED(SingleCurrencyDisplay)

private:
    void ValidateCurrency(std::int64_t) { ValidateAmountAgainstUserCurrencies(); }
    void Follow(CurrencyType type);

    Ref<CurrencyCountDisplay> displayItem;
    CurrencyType followed = CurrencyType::None; // the balance that it is compared with
};

}
