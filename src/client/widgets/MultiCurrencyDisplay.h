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

// Several amounts beside one another: what a bundle holds, what one wins, what the player owns.
class MultiCurrencyDisplay : public BaseCurrencyDisplay {
public:
    // Each currency keeps its place from the first time it was shown.
    void Init(std::span<const ItemIdCount> currencies, bool blink = false);
    void Init(const CurrencyDataCollection& currencies, bool blink = false);
    void InitWithInfoOnTap(std::span<const ItemIdCount> currencies, bool blink = false);
    void Hide();

    // What the player has, and perhaps will have.
    void InitUserCurrencies(bool tapForInfoPopup, bool blink, bool shouldSyncWithUserCurrencies,
                            std::span<const CurrencyType> types);

    // Red where it is more than is given. Answers with those that are not short.
    std::vector<CurrencyType> ValidateAmountAgainstGivenCurrencies(std::span<const ItemIdCount> givenCurrencies);
    // The same with what the player has, now and whenever that changes.
    std::vector<CurrencyType> ValidateAmountAgainstUserCurrencies();
    void ForceCurrencyDisplayValidation(CurrencyType currencyType, bool valid);
    void ResetAllCurrencyDisplaysValidation();
    void SetGradientColor(Color bottomColor, Color topColor, std::span<const CurrencyType> countDisplaysToTint);

    // Those that are hidden as well, in the order in which they came.
    const std::vector<Ref<CurrencyCountDisplay>>& CountDisplays() const { return countDisplays; }
    // Null when it was never shown.
    CurrencyCountDisplay* DisplayOf(CurrencyType type) const;
    // After something changed the size of the amounts.
    void RefreshGrid(bool blink);

    void Destroyed() override;

    DESCRIBED(MultiCurrencyDisplay)

private:
    void ScaleFor(std::size_t shown);
    void ShowUserCurrencies();
    void RefreshSyncedUserCurrencies(std::int64_t);
    void Follow(std::vector<CurrencyType> types);

    Ref<ui::Container> currencyContainer; // its own object when there is none
    TemplateOf<CurrencyCountDisplay> currencyCountDisplayTemplate;
    std::vector<float> scales; // how large one, two, three amounts are; the last one counts for more

    std::vector<Ref<CurrencyCountDisplay>> countDisplays;
    std::vector<CurrencyType> userCurrencies;
    std::vector<CurrencyType> followed; // balances that it is told of
    bool isPrice = false;               // and held against
    bool canTapForInfo = false;
    bool shouldBlink = false;
};

}
