/*
 * Shows a cash amount and a credit amount, either as a fixed price or as the player's current
 * balance. Init, Shown and Hidden go through Follow, which compares the wanted subscription state
 * with isFollowing and acts only when they differ. A notification's own value is ignored: it leads
 * to UpdateCurrencyExternal, which reads both balances again and passes them through UpdateValues
 * to Update.
 */
#include "client/widgets/CurrencyPrice.h"

#include "base/ui/Tween.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/widgets/NumberLerper.h"

namespace tolvex {

DESCRIBE(CurrencyPrice, Component) {
    FIELDS(cash, credits, syncedToTreasury);
}

void CurrencyPrice::Init(std::int32_t cashAmount, std::int32_t creditAmount, bool userCurrency) {
    syncedToTreasury = userCurrency;
    Follow();
    UpdateValues(cashAmount, creditAmount, {.hideOnZero = !userCurrency});
}

void CurrencyPrice::UpdateValues(std::int32_t cashAmount, std::int32_t creditAmount, Look look) {
    // The exchange marks the display as filled and yields the earlier state, so the first fill
    // never counts up. A first balance of 500 appears at once; a later 450 counts down from 500.
    look.bounce = std::exchange(wasFilled, true) && look.bounce;
    Update(*cash, cashAmount, look);
    Update(*credits, creditAmount, look);
}

void CurrencyPrice::Update(NumberLerper& number, std::int32_t amount, Look look) {
    number.Object().SetActive(amount > 0 || !look.hideOnZero);
    if (!look.bounce) return number.SetInstantValue(amount);
    // Both numbers are updated together, so the one that stayed the same must not flash.
    if (amount == number.Value()) return;
    number.StartLerp(number.Value(), amount);
    if (auto* flash = number.GetComponent<ui::Tween>()) {
        flash->SetAndApply(0);
        flash->PlayForward();
    }
}

void CurrencyPrice::UpdateCurrencyExternal() {
    if (!UserController::HasUserData()) return;
    const UserEconomy& economy = UserController::UserEconomy();
    UpdateValues(economy.Gold().Count, economy.Tokens().Count, {.bounce = true});
}

void CurrencyPrice::Shown() {
    Follow();
    if (isFollowing) UpdateCurrencyExternal();
}

void CurrencyPrice::Hidden() {
    Follow();
}

// Subscribed only while the display is visible and shows the player's balance.
void CurrencyPrice::Follow() {
    const bool follows = syncedToTreasury && ActiveAndEnabled() && UserController::HasUserData();
    if (follows == isFollowing || !UserController::HasUserData()) return;
    isFollowing = follows;
    const Delegate<std::int64_t> subscriber(this, &CurrencyPrice::UpdateCurrencyFromSubscription);
    UserEconomy& economy = UserController::UserEconomy();
    for (const CurrencyType currency : {CurrencyType::Cash, CurrencyType::Credits})
        if (follows)
            economy.SubscribeToCurrencyNotifier(currency, subscriber);
        else
            economy.UnsubscribeToCurrencyNotifier(currency, subscriber);
}

}
