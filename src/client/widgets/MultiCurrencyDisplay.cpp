/*
 * Keeps one count display per currency type and reuses it for later amounts. The other ways to
 * show amounts end in the Init that takes a collection, which hides all displays and then shows
 * the given ones in order. For the player's balance, InitUserCurrencies stores the types and
 * subscribes to them through Follow. Each notification then leads to RefreshSyncedUserCurrencies,
 * where `isPrice` decides whether the balance is drawn again or the shown amounts are only
 * compared with it.
 */
#include "client/widgets/MultiCurrencyDisplay.h"

#include "base/ui/Container.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/screens/PopupSystem.h"
#include "client/widgets/CurrencyCountDisplay.h"
#include "client/widgets/Screens.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(MultiCurrencyDisplay, BaseCurrencyDisplay) {
    OPTIONAL_FIELDS(currencyContainer);
    FIELDS(currencyCountDisplayTemplate, hasPlus, scales);
}

CurrencyCountDisplay* MultiCurrencyDisplay::DisplayOf(CurrencyType type) const {
    const auto found = std::ranges::find_if(
        countDisplays, [type](const Ref<CurrencyCountDisplay>& display) { return display && display->Type() == type; });
    return found == countDisplays.end() ? nullptr : found->Get();
}

void MultiCurrencyDisplay::Init(std::span<const ItemIdCount> currencies, bool blink) {
    Init(CurrencyDataCollection::Create(currencies), blink);
}

void MultiCurrencyDisplay::Init(const CurrencyDataCollection& currencies, bool blink) {
    // Currencies that are missing from the new amounts stay hidden, with their counts reset.
    Hide();
    bool changed = false;
    for (const auto& currency : currencies.AllCurrencies()) {
        CurrencyCountDisplay* display = DisplayOf(currency->CurrencyType);
        // A currency without a display or an amount other than zero counts as a change. Only a set
        // of zeros in existing displays suppresses the blinking.
        changed = changed || !display || currency->Count() != 0;
        if (!display) {
            display = currencyCountDisplayTemplate.Make(currencyContainer ? &currencyContainer->Object() : &Object());
            countDisplays.emplace_back(display);
        }
        // Removes the handler of an earlier InitWithInfoOnTap, which sets its own again after this
        // method.
        display->SetOnClickCurrency({});
        display->Show(*currency, hasPlus);
        SceneObject& object = display->Object();
        // Sending each display behind its siblings in turn leaves them in the given order.
        object.SetIndexInParent(object.Parent()->Children().size()); // a row of a list may have shown another order
    }
    // Amounts of zero don't count here, so they don't make the others smaller.
    ScaleFor(static_cast<std::size_t>(
        std::ranges::count_if(currencies.AllCurrencies(), [](const auto& currency) { return currency->Count() > 0; })));
    RefreshGrid(blink && changed);
}

void MultiCurrencyDisplay::ScaleFor(std::size_t shown) {
    // Besides having nothing to apply, an empty list would give the clamp below an upper limit
    // under its lower one.
    if (scales.empty()) return;
    // With three scales, five amounts use the third and no amounts use the first.
    const float scale = scales[std::clamp<std::size_t>(shown, 1, scales.size()) - 1];
    for (const Ref<CurrencyCountDisplay>& display : countDisplays)
        display->Object().SetLocalScale({scale, scale, 1});
}

void MultiCurrencyDisplay::InitWithInfoOnTap(std::span<const ItemIdCount> currencies, bool blink) {
    Init(currencies, blink);
    // Relies on Init having made a display for each of these types, as the result of DisplayOf
    // isn't checked.
    for (const ItemIdCount& currency : currencies)
        DisplayOf(currency.CurrencyType())->SetOnClickCurrency([](CurrencyType type) {
            PopupSystem::Instance().Show(Popups::CurrencyInfoPopup, type);
        });
}

void MultiCurrencyDisplay::Hide() {
    for (const Ref<CurrencyCountDisplay>& display : countDisplays) {
        display->ResetCount();
        display->Hide();
    }
}

void MultiCurrencyDisplay::RefreshGrid(bool blink) {
    if (currencyContainer) currencyContainer->RepositionLater();
    if (blink) Blink();
}

void MultiCurrencyDisplay::InitUserCurrencies(std::span<const CurrencyType> types, BalanceOptions options) {
    // From now on, notifications redraw the balance instead of checking a price.
    isPrice = false;
    canTapForInfo = options.tapForInfoPopup;
    shouldBlink = options.blink;
    userCurrencies.clear();
    // A type that is given twice is shown once, at its first place.
    for (const CurrencyType type : types)
        if (std::ranges::find(userCurrencies, type) == userCurrencies.end()) userCurrencies.push_back(type);
    ShowUserCurrencies();
    // An empty list ends the subscriptions of an earlier call.
    Follow(options.shouldSyncWithUserCurrencies ? userCurrencies : std::vector<CurrencyType>());
}

void MultiCurrencyDisplay::ShowUserCurrencies() {
    ItemIdCounts owned;
    for (const CurrencyType type : userCurrencies)
        owned.push_back(UserController::UserEconomy().GetCurrencyAsItemIDCount(static_cast<std::int16_t>(type)));
    if (canTapForInfo)
        InitWithInfoOnTap(owned, shouldBlink);
    else
        Init(owned, shouldBlink);
}

// Ignores the reported value; both branches read the balance again.
void MultiCurrencyDisplay::RefreshSyncedUserCurrencies(std::int64_t) {
    if (isPrice)
        ValidateAmountAgainstUserCurrencies();
    else
        ShowUserCurrencies();
}

// Replaces the subscriptions. Without user data it returns early and leaves `followed` unchanged.
void MultiCurrencyDisplay::Follow(std::vector<CurrencyType> types) {
    if (!UserController::HasUserData()) return;
    // Made from the same object and method each time, so that it matches the one subscribed
    // earlier.
    const Delegate<std::int64_t> subscriber(this, &MultiCurrencyDisplay::RefreshSyncedUserCurrencies);
    UserEconomy& economy = UserController::UserEconomy();
    // The exchange hands the old types to this loop and stores the new ones for the next.
    for (const CurrencyType type : std::exchange(followed, std::move(types)))
        economy.UnsubscribeToCurrencyNotifier(type, subscriber);
    for (const CurrencyType type : followed)
        economy.SubscribeToCurrencyNotifier(type, subscriber);
}

std::vector<CurrencyType>
MultiCurrencyDisplay::ValidateAmountAgainstGivenCurrencies(std::span<const ItemIdCount> givenCurrencies) {
    std::vector<CurrencyType> enough;
    for (const ItemIdCount& given : givenCurrencies) {
        CurrencyCountDisplay* const display = DisplayOf(given.CurrencyType());
        // An equal amount is enough, and a type without a display is reported as sufficient too. A
        // shown currency that isn't among the given ones keeps its colour.
        if (!display || display->ToggleValidColor(given.Count >= display->Count()))
            enough.push_back(given.CurrencyType());
    }
    return enough;
}

std::vector<CurrencyType> MultiCurrencyDisplay::ValidateAmountAgainstUserCurrencies() {
    std::vector<CurrencyType> types;
    for (const Ref<CurrencyCountDisplay>& display : countDisplays)
        types.push_back(display->Type());
    // The first call as a price subscribes to all types that have a display, hidden ones included.
    // This method also runs on each notification, where unchanged types must not be unsubscribed
    // and subscribed again.
    if (!std::exchange(isPrice, true) || types != followed) Follow(std::move(types));
    return ValidateAmountAgainstGivenCurrencies(UserController::UserEconomy().GetUserCurrencies());
}

void MultiCurrencyDisplay::ForceCurrencyDisplayValidation(CurrencyType currencyType, bool valid) {
    if (CurrencyCountDisplay* const display = DisplayOf(currencyType)) display->ToggleValidColor(valid);
}

void MultiCurrencyDisplay::ResetAllCurrencyDisplaysValidation() {
    for (const Ref<CurrencyCountDisplay>& display : countDisplays)
        display->ToggleValidColor(true);
}

void MultiCurrencyDisplay::SetGradientColor(Color bottomColor, Color topColor,
                                            std::span<const CurrencyType> countDisplaysToTint) {
    // Types that were never shown are skipped.
    for (const CurrencyType type : countDisplaysToTint)
        if (CurrencyCountDisplay* const display = DisplayOf(type)) display->SetGradientColor(bottomColor, topColor);
}

}
