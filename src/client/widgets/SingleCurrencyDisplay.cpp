/*
 * Shows one currency amount and colours it by whether it can be afforded. Init shows a plain
 * amount and ends any subscription; validating against the player's own balance starts one, so the
 * colour can be kept up to date. Follow is the one place that changes the subscription, and keeps
 * it to a single currency.
 */
#include "client/widgets/SingleCurrencyDisplay.h"

#include "base/core/Log.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/screens/PopupSystem.h"
#include "client/widgets/CurrencyCountDisplay.h"
#include "client/widgets/Screens.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(SingleCurrencyDisplay, BaseCurrencyDisplay) {
    FIELDS(displayItem);
}

void SingleCurrencyDisplay::Init(const CurrencyData& currencyData) {
    // Removes the tap action that ShowUserCurrency may have left from an earlier use.
    displayItem->SetOnClickCurrency({});
    displayItem->Show(currencyData);
    displayItem->ToggleValidColor(true);
    Follow(CurrencyType::None);
}

void SingleCurrencyDisplay::Init(std::span<const ItemIdCount> currencies) {
    // Entries without a positive count are passed over: of counts 0 and 50, the second is shown.
    // If none qualifies, a default entry is used.
    const auto first = std::ranges::find_if(currencies, [](const ItemIdCount& item) { return item.Count > 0; });
    Init(first == currencies.end() ? ItemIdCount() : *first);
}

void SingleCurrencyDisplay::ShowUserCurrency(CurrencyType type) {
    Init(UserController::UserEconomy().GetCurrencyAsItemIDCount(static_cast<std::int16_t>(type)));
    // Must follow Init, which clears the tap action.
    displayItem->SetOnClickCurrency(
        [](CurrencyType tapped) { PopupSystem::Instance().Show(Popups::CurrencyInfoPopup, tapped); });
}

void SingleCurrencyDisplay::Hide() {
    displayItem->Hide();
}

void SingleCurrencyDisplay::ValidateAmountAgainstUserCurrencies() {
    if (!UserController::HasUserData() || !displayItem) return;
    Follow(displayItem->Type());
    const CurrencyData shown(displayItem->Type(), displayItem->Count());
    displayItem->ToggleValidColor(UserController::UserEconomy().CanBuy(shown));
}

void SingleCurrencyDisplay::ValidateAmountAgainstGivenCurrency(const ItemIdCount& givenCurrency) {
    // Amounts compare only within one currency; otherwise an error is logged and the colour stays
    // as it was.
    if (givenCurrency.CurrencyType() == displayItem->Type()) {
        displayItem->ToggleValidColor(givenCurrency.Count >= displayItem->Count());
        return;
    }
    Log::e("An amount of " + Enumeration::Name(displayItem->Type()) + " cannot be compared with " +
           Enumeration::Name(givenCurrency.CurrencyType()) + ".");
}

void SingleCurrencyDisplay::Follow(CurrencyType type) {
    // Without user data there is no economy to subscribe to, so followed stays unchanged and a
    // later call can try again.
    if (type == followed || !UserController::HasUserData()) return;
    const Delegate<std::int64_t> subscriber(this, &SingleCurrencyDisplay::ValidateCurrency);
    UserEconomy& economy = UserController::UserEconomy();
    // The old currency is released before followed is overwritten, as nothing else remembers it.
    if (followed != CurrencyType::None) economy.UnsubscribeToCurrencyNotifier(followed, subscriber);
    if (type != CurrencyType::None) economy.SubscribeToCurrencyNotifier(type, subscriber);
    followed = type;
}

}
