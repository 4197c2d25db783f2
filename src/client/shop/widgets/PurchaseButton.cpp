/*
 * Decides from a product's state whether the player sees a price to press, a countdown or a reason
 * why buying is impossible. Show first checks for a wait with a known end, and asks WhyNot for a
 * reason only if there is none. An empty reason means that the product can be bought, and
 * ShowPrice then fills the button. ShowCollect bypasses these checks and lasts until the next
 * Show.
 */
#include "client/shop/widgets/PurchaseButton.h"

#include "base/core/ServerDateTime.h"
#include "base/ui/Label.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/shop/IAPData.h"
#include "client/widgets/RealtimeTimer.h"
#include "texts/Common.h"
#include "texts/Shop.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(PurchaseButton, Component) {
    FIELDS(button, price, creditsSign, reason, timer);
}

namespace {

// "You have had your gift today. The next one comes tomorrow."
std::string WhenNext(const IAPData& iap) {
    using namespace Screens_IAPStore_SpecialDeals;
    struct Period {
        std::string now;
        std::string next;
    };
    const auto period = [&]() -> Period {
        switch (iap.Row().CountResetTime) {
        case IapCountResetTime::Daily:
            return {Today, Tomorrow};
        case IapCountResetTime::Weekly:
            return {ThisWeek, NextWeek};
        case IapCountResetTime::Monthly:
            return {ThisMonth, NextMonth};
        // Without a reset period both texts stay empty, and a special deal then falls back to the
        // plain claimed text below.
        default:
            return {};
        }
    }();
    if (iap.Type() == IapType::Holiday) return Screens_IAPStore_HolidayPackages::PurchaseLimitReached;
    if (iap.Type() == IapType::GrowthFund) return Game_Common::Active;
    if (iap.Type() != IapType::SpecialDeal || period.now.empty()) return Game_Common::claimed;
    // Checked before the price, so a free deal with assets also announces a new deal rather than a
    // claimed gift.
    if (iap.ContainsAssetsOnPurchase()) return NewDealAvailable(period.next);
    return iap.IsFree() ? FreeDealClaimed(period.now, period.next) : PurchaseLimitReached(period.now, period.next);
}

// Empty for a product that is available, or will be at a known time.
std::string WhyNot(const IAPData& iap) {
    // The order matters: a purchase in progress or on its way is reported before the limit, which
    // might otherwise hide it.
    if (iap.CurrentPurchaseState == PurchaseState::Processing) return Game_Common::Processing;
    if (iap.IsOnItsWay()) return Game_IAPs::Pending;
    if (!iap.AnyPurchasesRemaining()) return WhenNext(iap);
    if (!iap.WhenReadyToBuy()) return Screens_Shop::DealNotYetUnlocked;
    return iap.CurrentPurchaseState == PurchaseState::Available ? "" : std::string(Game_Common::Unavailable);
}

}

void PurchaseButton::Show(const IAPData& iap, const std::string& text, const Delegate<>& onOpened) {
    // A subscription with no purchases left is running, so it shows the time until its reset
    // instead of a reason.
    const bool isRunning = iap.Type() == IapType::Subscription && !iap.AnyPurchasesRemaining();
    const bool waits = isRunning || (iap.AnyPurchasesRemaining() && iap.WhenReadyToBuy() && !iap.ReadyToBuy());
    const std::string why = waits ? "" : WhyNot(iap);
    // Exactly one of button, reason and timer is active: waiting leaves the reason empty, and a
    // reason rules out the button.
    button->SetActive(!waits && why.empty());
    reason->Object().SetActive(!why.empty());
    reason->SetText(why);
    timer->Object().SetActive(waits);
    // onOpened goes only to the unlocking countdown; a running subscription ends without a
    // callback from here.
    if (isRunning)
        timer->StartupNewCountdown(iap.NextReset, Screens_IAPStore_Subscriptions::TimeLeft);
    else if (waits)
        timer->StartupNewCountdown(*iap.WhenReadyToBuy(), Screens_Shop::DealUnlocksIn, {{0, onOpened}});
    if (button->ActiveSelf()) ShowPrice(iap, text);
}

void PurchaseButton::ShowCollect() {
    button->SetActive(true);
    reason->Object().SetActive(false);
    timer->Object().SetActive(false);
    creditsSign->SetActive(false);
    price->SetText(Game_Common::claim);
}

void PurchaseButton::ShowPrice(const IAPData& iap, const std::string& text) {
    // A replacement text wins over both kinds of price and also hides the credits sign.
    const bool isForCredits = text.empty() && iap.PurchasableWithGameCurrency();
    if (!text.empty())
        price->SetText(text);
    else
        price->SetText(isForCredits ? GlobalizationServiceFormatter::NumberToString(iap.InGameCurrencyPrice().Count)
                                    : iap.PriceDisplay());
    creditsSign->SetActive(isForCredits);
}

}
