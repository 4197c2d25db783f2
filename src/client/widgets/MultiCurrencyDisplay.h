#pragma once

#include "base/engine/Template.h"
#include "client/player/CurrencyDataCollection.h"
#include "client/widgets/BaseCurrencyDisplay.h"

#include <optional>
#include <span>
#include <vector>

namespace tolvex {

class CurrencyCountDisplay;
namespace ui {
class Container;
}

struct BalanceOptions {
    bool tapForInfoPopup = false;
    bool blink = false;
    bool shouldSyncWithUserCurrencies = true;
};

// Several amounts side by side: a bundle's content, a prize, the player's balance.
class MultiCurrencyDisplay : public BaseCurrencyDisplay {
public:
    // In the given order.
    void Init(std::span<const ItemIdCount> currencies, bool blink = false);
    void Init(const CurrencyDataCollection& currencies, bool blink = false);
    void InitWithInfoOnTap(std::span<const ItemIdCount> currencies, bool blink = false);
    void Hide();

    // Shows the player's balance.
    void InitUserCurrencies(std::span<const CurrencyType> types, BalanceOptions options = {});

    // Shows amounts above the given ones in red. Returns the currencies that are sufficient.
    std::vector<CurrencyType> ValidateAmountAgainstGivenCurrencies(std::span<const ItemIdCount> givenCurrencies);
    // The same with the player's balance, and again each time it changes.
    std::vector<CurrencyType> ValidateAmountAgainstUserCurrencies();
    void ForceCurrencyDisplayValidation(CurrencyType currencyType, bool valid);
    void ResetAllCurrencyDisplaysValidation();
    void SetGradientColor(Color bottomColor, Color topColor, std::span<const CurrencyType> countDisplaysToTint);

    // Includes hidden ones, in the order of creation.
    const std::vector<Ref<CurrencyCountDisplay>>& CountDisplays() const { return countDisplays; }
    // Null if the currency was never shown.
    CurrencyCountDisplay* DisplayOf(CurrencyType type) const;
    // Call after the size of an amount has changed.
    void RefreshGrid(bool blink);

    DESCRIBED(MultiCurrencyDisplay)

private:
    void ScaleFor(std::size_t shown);
    void ShowUserCurrencies();
    void RefreshSyncedUserCurrencies(std::int64_t);
    void Follow(std::vector<CurrencyType> types);

    Ref<ui::Container> currencyContainer; // defaults to its own object
    TemplateOf<CurrencyCountDisplay> currencyCountDisplayTemplate;
    bool hasPlus = false;      // marks rewards beside a button, which could be taken for its price
    std::vector<float> scales; // scale for one, two, three… amounts; the last value applies to all higher counts

    std::vector<Ref<CurrencyCountDisplay>> countDisplays;
    std::vector<CurrencyType> userCurrencies;
    std::vector<CurrencyType> followed; // balances that it subscribes to
    bool isPrice = false;               // compared with these balances
    bool canTapForInfo = false;
    bool shouldBlink = false;
};

}
