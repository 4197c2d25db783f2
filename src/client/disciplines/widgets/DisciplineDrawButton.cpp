/*
 * Keeps a draw button's price, effects and pressable state in line with the player's scrolls.
 * Setup stores the option and refreshes the button; while it is shown, a change of either scroll
 * currency refreshes it again.
 */
#include "client/disciplines/widgets/DisciplineDrawButton.h"

#include "base/ui/Button.h"
#include "base/ui/Pulse.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/widgets/SingleCurrencyDisplay.h"

namespace tolvex {

DESCRIBE(DisciplineDrawButton, Component) {
    OPTIONAL_FIELDS(pulse);
    FIELDS(cost, fullyAvailableFX);
}

void DisciplineDrawButton::Setup(const DisciplineDrawOption& drawn, bool isAllowedNow) {
    option = drawn;
    isAllowed = isAllowedNow;
    UpdateAvailability();
}

void DisciplineDrawButton::Follow(bool follow) {
    if (!UserController::HasUserData()) return;
    UserEconomy& economy = UserController::UserEconomy();
    // Shown and Hidden build the same delegate from the same object and method, so the second can
    // remove what the first added.
    const Delegate<std::int64_t> changed(this, &DisciplineDrawButton::HandleScrolls);
    for (const CurrencyType scroll :
         {CurrencyType::DisciplineCommonKnowledgeScrolls, CurrencyType::DisciplineLegendaryKnowledgeScrolls})
        if (follow)
            economy.SubscribeToCurrencyNotifier(scroll, changed);
        else
            economy.UnsubscribeToCurrencyNotifier(scroll, changed);
}

void DisciplineDrawButton::UpdateAvailability() {
    // Scrolls may change while the button is shown but before Setup has chosen an option.
    if (!option) return;
    const ItemIdCounts scrolls = DisciplinesController::GetScrollCostForDraw(*option);
    const bool hasScrolls = UserController::UserEconomy().CanBuy(scrolls);
    fullyAvailableFX->SetActive(hasScrolls);
    if (pulse) pulse->Run(hasScrolls);
    // A legendary draw keeps its price in scrolls even when the player has too few, and the button
    // is then disabled below. Other draws switch to the price of the missing scrolls and stay
    // pressable if allowed.
    cost->Init(hasScrolls || option->IsLegendary() ? scrolls : DisciplinesController::PriceOfMissingScrolls(*option));
    cost->ValidateAmountAgainstUserCurrencies();
    GetComponent<ui::Button>()->SetInteractable(isAllowed && (hasScrolls || !option->IsLegendary()));
}

}
