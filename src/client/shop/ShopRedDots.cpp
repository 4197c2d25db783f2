/*
 * Ties red dots to conditions on what the shop currently has for the player. Each static rule
 * pairs a notification type with a function, so the condition is worked out from the state at the
 * time it runs. The gift rules share one test and differ only in the place they ask about.
 */
#include "client/screens/NotificationManager.h"
#include "client/shop/IAPController.h"
#include "client/shop/ShopBundlesHelper.h"

#include <algorithm>

namespace tolvex {

namespace {

// None matches every place, so a free daily deal that is ready satisfies both the general rule and
// the daily one.
bool AnyGift(IapDisplayLocation place) {
    return std::ranges::any_of(IAPController::Get().GetAvailableToPurchaseIAPs(IapType::SpecialDeal),
                               [&](const IAPPointer& deal) {
                                   return deal->IsFree() && deal->ReadyToBuy() &&
                                          (place == IapDisplayLocation::None || deal->Row().DisplayLocation == place);
                               });
}

}

using enum NotificationTypes;

static const RedDotRule anyGift(ClaimableFreeDeals, [] { return AnyGift(IapDisplayLocation::None); });
static const RedDotRule dailyGift(ClaimableFreeDailyDeal, [] { return AnyGift(IapDisplayLocation::Daily); });
static const RedDotRule weeklyGift(ClaimableFreeWeeklyDeal, [] { return AnyGift(IapDisplayLocation::Weekly); });
static const RedDotRule monthlyGift(ClaimableFreeMonthlyDeal, [] { return AnyGift(IapDisplayLocation::Monthly); });

static const RedDotRule holiday(HolidayEvent, [] {
    return ShopBundlesHelper::IsShopTabEnabled(ShopTabsType::HolidayPackages) && !ShopBundlesHelper::HasSeenHoliday() &&
           IAPController::Get().HasAvailablePurchaseIAPS(IapType::Holiday);
});

static const RedDotRule keyChest(OTPBoxAvailableToClaim, &ShopBundlesHelper::CanOpenKeyChest);

}
