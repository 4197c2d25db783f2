/*
 * Holds the player's countable items by id and keeps them current from the server's update
 * messages, to which it subscribes for its lifetime or until Clear(). Each change of a count is
 * passed to the subscribers of that currency. The CanBuy methods compare prices with the held
 * counts without spending anything, and their popup variants also tell the player about missing
 * funds.
 */
#include "client/player/UserEconomy.h"

#include "base/core/Process.h"
#include "base/ui/Clicks.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/foundation/PopupHooks.h"
#include "client/link/OperationErrorHandler.h"
#include "client/player/CurrencyDataCollection.h"
#include "client/player/GladiatorHooks.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/ItemHelper.h"
#include "texts/Common.h"
#include "texts/Popups.h"
#include "texts/Startup.h"

#include <algorithm>

namespace tolvex {

namespace {

// Whether a gift is available is asked when the button is pressed, not when the popup opens.
void GoToShop() {
    OpenShopForFunds(IsDailyGiftAvailable() ? ShopEntrance::Bank : ShopEntrance::Front);
}

void OfferGiftInstead() {
    if (IsDailyGiftAvailable()) ShowDailyGiftPopup();
}
}

// The handler captures this object's address, so the object must stay where it is while
// subscribed.
UserEconomy::UserEconomy()
    : subscription(MessageHub::Instance().Subscribe<UserCountableItemsUpdateGM>(
          {this, [this](const UserCountableItemsUpdateGM& message) { UpdateCountableItem(message.ItemDTOs); }})) {}

void UserEconomy::Clear() {
    MessageHub::Instance().Unsubscribe(subscription);
}

CountableItem UserEconomy::GetCurrencyItem(std::int16_t id) const {
    return GetRegeneratingItem(id);
}

RegeneratingItem UserEconomy::GetRegeneratingItem(std::int16_t id) const {
    const auto held = items.find(id);
    // An item that the server has never sent reads as a count of 0, so callers need no check for
    // it.
    return held == items.end() ? RegeneratingItem{{id, 0}, 0} : held->second;
}

std::vector<CountableItem> UserEconomy::Items(ItemType type) const {
    std::vector<CountableItem> found;
    for (const auto& [id, item] : items)
        if (ItemHelper::GetItemType(id) == type) found.push_back(item);
    return found;
}

ItemIdCounts UserEconomy::GetUserCurrencies() const {
    ItemIdCounts counts;
    for (const CountableItem& item : Currencies())
        counts.emplace_back(item.ItemId, item.Count);
    return counts;
}

void UserEconomy::UpdateCountableItem(std::span<const CountableItemDTO> changed) {
    for (const CountableItemDTO& record : changed) {
        const auto held = items.find(record.BaseItemId);
        const bool isNew = held == items.end();
        // The old count must be read before the assignment below overwrites it. A new item takes
        // its own count as the old one, so it never looks like a decrease.
        const std::int32_t old = isNew ? record.Count : held->second.Count;
        items[record.BaseItemId] = {{record.BaseItemId, record.Count}, record.RegeneratedAt.value_or(0)};
        if (record.Count < old) Process::Get<ui::Clicks>().countsOnce = true;
        // Subscribers get the old count and can already read the new one from here, but items
        // later in the same message aren't updated yet. Going from 50 to 30 reports 50, while a
        // first count of 30 reports 30. An equal count reports nothing, even if the regeneration
        // time has changed.
        if (isNew || old != record.Count) TriggerCurrencyNotifier(static_cast<CurrencyType>(record.BaseItemId), old);
    }
}

// True when the additional tickets would not fit. With 3 held and a maximum of 5, 2 more give
// false and 3 more give true.
bool UserEconomy::CheckIfMaxFightClubTickets(std::int32_t more) const {
    return more > 0 && FightClubTickets().Count + more > ConfigHelper::GetInt(ConfigTypes::fightclub_max_tickets);
}

bool UserEconomy::CanBuy(const ItemIdCount& price) const {
    return GetCurrencyItem(price.ItemId).Count >= price.Count;
}

bool UserEconomy::CanBuy(const CurrencyData& price) const {
    return CanBuy(ItemIdCount(price.CurrencyType, price.Count()));
}

bool UserEconomy::CanBuy(std::span<const ItemIdCount> price) const {
    // Each part is compared with the whole count held, and an empty price can always be paid.
    return std::ranges::all_of(price, [this](const ItemIdCount& item) { return CanBuy(item); });
}

bool UserEconomy::CanBuy(const CurrencyDataCollection& price) const {
    return std::ranges::all_of(price.AllCurrencies(), [this](const auto& currency) { return CanBuy(*currency); });
}

bool UserEconomy::CheckIfCanBuyWithPopup(const ItemIdCounts& price) const {
    const bool can = CanBuy(price);
    if (!can) OperationErrorHandler::SimpleMessageShowPopup(CustomErrorCode::InsufficientFunds, price);
    return can;
}

bool UserEconomy::CheckIfCanBuyWithPopup(const CurrencyData& price) const {
    return CheckIfCanBuyWithPopup(ItemIdCount(price.CurrencyType, price.Count()));
}

bool UserEconomy::CanBuyCheckWithPopupSuggestingShopScreen(const ItemIdCounts& price) const {
    using namespace ScriptLocalization;
    if (CanBuy(price)) return true;
    // A price that contains this currency leads to its own popup, even when another part of the
    // price is the one that can't be paid.
    if (std::ranges::any_of(
            price, [](const ItemIdCount& part) { return part.CurrencyType() == CurrencyType::GladiatorSerum; })) {
        ShowWaysToGladiatorSerum();
        return false;
    }

    MessagePopupConfiguration popup;
    popup.Text = ErrorMessages::InsufficientFunds;
    popup.OnConfirmText = Game_Common::Store;
    popup.OnCancelText = Screens_Popup::common_cancel;
    popup.Cost = price;
    // Both callbacks are free functions that hold no reference to this object, so the popup may
    // stay open longer than it exists.
    popup.OnConfirmCallback = &GoToShop;
    popup.OnCancelCallback = &OfferGiftInstead;
    ShowConfigurableMessagePopup(popup);
    return false;
}

void UserEconomy::SubscribeToCurrencyNotifier(CurrencyType currencyType, const Delegate<std::int64_t>& subscriber) {
    currenciesSubscriptions[currencyType] += subscriber;
}

void UserEconomy::UnsubscribeToCurrencyNotifier(CurrencyType currencyType, const Delegate<std::int64_t>& subscriber) {
    currenciesSubscriptions[currencyType] -= subscriber;
}

void UserEconomy::TriggerCurrencyNotifier(CurrencyType currencyType, std::int64_t oldCurrencyValue) const {
    // A lookup with find adds no empty entry for a currency without subscribers, which this const
    // method couldn't do anyway.
    const auto subscribers = currenciesSubscriptions.find(currencyType);
    if (subscribers != currenciesSubscriptions.end()) subscribers->second.RaiseEach(oldCurrencyValue);
}

}
