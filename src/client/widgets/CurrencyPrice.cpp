#include "client/widgets/CurrencyPrice.h"

#include "base/ui/Label.h"
#include "base/ui/Tween.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/widgets/NumberLerper.h"
#include "texts/Common.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(CurrencyPrice) {
    d.Base<Component>()
        .Field("cash", &CurrencyPrice::cash)
        .Field("credits", &CurrencyPrice::credits)
        .Field("syncedToTreasury", &CurrencyPrice::syncedToTreasury);
}

void CurrencyPrice::Init(std::int32_t cashAmount, std::int32_t creditAmount, bool userCurrency) {
    syncedToTreasury = userCurrency;
    for (SceneObject* const part : cash->Object().Children())
        part->SetActive(true); // after a free one
    Follow();
    UpdateValues(cashAmount, creditAmount, !userCurrency, false);
}

void CurrencyPrice::UpdateValues(std::int32_t cashAmount, std::int32_t creditAmount, bool hideOnZero, bool bounce) {
    const bool runs = std::exchange(wasFilled, true) && bounce;
    Update(*cash, cashAmount, hideOnZero, runs);
    Update(*credits, creditAmount, hideOnZero, runs);
}

void CurrencyPrice::Update(NumberLerper& number, std::int32_t amount, bool hideOnZero, bool bounce) {
    number.Object().SetActive(amount > 0 || !hideOnZero);
    if (!bounce) return number.SetInstantValue(amount);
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
    UpdateValues(economy.Gold().Count, economy.Tokens().Count, false, true);
}

void CurrencyPrice::DetachFromUserCurrency() {
    syncedToTreasury = false;
    Follow();
}

void CurrencyPrice::ChangeColor(Color color) {
    for (ui::Label* const label : Object().GetComponentsInChildren<ui::Label>(Inactive::Include))
        label->SetColor(color);
}

void CurrencyPrice::SetFreePrice() {
    Init(1, 0);
    auto* const label = cash->Object().GetComponentInChildren<ui::Label>();
    label->SetText(Game_Common::Free);
    for (SceneObject* const part : cash->Object().Children())
        part->SetActive(part == &label->Object());
}

void CurrencyPrice::Shown() {
    Follow();
    if (isFollowing) UpdateCurrencyExternal();
}

void CurrencyPrice::Hidden() {
    Follow();
}

// Its subscriptions last exactly as long as it is in view and belongs to the player.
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
