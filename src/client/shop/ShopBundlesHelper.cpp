/*
 * Builds the shop from a table of tabs, chooses the tab to open and works out when offers end.
 * GetTabs filters the table through IsShopTabEnabled, and OpenAt turns the result into the pages
 * of one bundle. Requests come in through the hooks or OpenShopBundleScreens; a requested screen
 * first passes through ChooseStartTab, which maps it to a tab. The order of the table is therefore
 * the order of the pages, and it also decides which tab wins when several share a screen.
 */
#include "client/shop/ShopBundlesHelper.h"

#include "base/core/Process.h"
#include "base/core/ServerDateTime.h"
#include "client/foundation/PopupHooks.h"
#include "client/partners/VekAnalytics.h"
#include "client/player/CohortsABTestingController.h"
#include "client/player/GameLookups.h"
#include "client/player/UserController.h"
#include "client/player/UserData.h"
#include "client/screens/NotificationManager.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreenHooks.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/VekBundleScreens.h"
#include "client/shop/IAPController.h"
#include "client/shop/Screens.h"
#include "client/shop/offers/OffersHandlers.h"
#include "client/shop/offers/SpecialOffersController.h"
#include "shared/data/Storage.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/tables/GameEventGSI.h"
#include "texts/Shop.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

constexpr const char* BundlePath = "GUI/Screens/Shop/BankBundle";

// `variant` is the suffix that tells apart tabs with the same screen. `redDot` is None for a tab
// without a notification.
struct Tab {
    ShopTabsType type;
    VekScreen_Type screen;
    const char* variant;
    NotificationTypes redDot;
};
constexpr Tab tabs[] = {
    {ShopTabsType::StarterPack, Screens::IAPStore_StarterPack, "", NotificationTypes::None},
    {ShopTabsType::HolidayPackages, Screens::IAPStore_HolidayPackages, "", NotificationTypes::HolidayEvent},
    {ShopTabsType::OneTimePurchase, Screens::Shop_OneTimePurchaseScreen, "", NotificationTypes::OTPBoxAvailableToClaim},
    {ShopTabsType::DailySpecialDeals, Screens::IAPStore_SpecialDeals, "", NotificationTypes::ClaimableFreeDailyDeal},
    {ShopTabsType::WeeklySpecialDeals, Screens::IAPStore_SpecialDeals, "_Weekly",
     NotificationTypes::ClaimableFreeWeeklyDeal},
    {ShopTabsType::MonthlySpecialDeals, Screens::IAPStore_SpecialDeals, "_Monthly",
     NotificationTypes::ClaimableFreeMonthlyDeal},
    {ShopTabsType::ClothingSpecialDeals, Screens::IAPStore_SpecialDeals, "_Clothing", NotificationTypes::None},
    {ShopTabsType::GrowthFunds, Screens::IAPStore_GrowthFunds, "", NotificationTypes::ClaimableGrowthFundReward},
    {ShopTabsType::Subscriptions, Screens::IAPStore_Subscriptions, "", NotificationTypes::None},
    {ShopTabsType::CurrencyBank, Screens::Shop_Bank, "", NotificationTypes::DailyGiftAvailable}};

// Null when no holiday is running. If two overlap, the first one in the table's order counts.
RowPointer<GameEventGRSI> Holiday() {
    for (const auto& [key, event] : Storage::GetGrid<GameEventGSI>()->Values())
        if (event->Type == GameEventType::Holiday && event->IsOngoing()) return event;
    return nullptr;
}

std::string TitleOf(ShopTabsType tab) {
    using enum ShopTabsType;
    switch (tab) {
    case StarterPack:
        return Screens_IAPShop_Tabs::StarterPack;
    case HolidayPackages: {
        // While a holiday runs, the tab carries the name of the event instead of the general
        // title.
        const auto event = Holiday();
        return event ? event->Name() : std::string(Screens_IAPShop_Tabs::HolidayPackages);
    }
    case OneTimePurchase:
        return Screens_IAPShop_Tabs::SecretVault;
    case DailySpecialDeals:
        return Screens_IAPShop_Tabs::DailyDeals;
    case WeeklySpecialDeals:
        return Screens_IAPShop_Tabs::WeeklyDeals;
    case MonthlySpecialDeals:
        return Screens_IAPShop_Tabs::MonthlyDeals;
    case ClothingSpecialDeals:
        return Screens_IAPShop_Tabs::ClothingDeals;
    case GrowthFunds:
        return Screens_IAPStore::GrowthFund;
    case Subscriptions:
        return Screens_IAPStore::Subscriptions;
    case CurrencyBank:
        return Screens_IAPShop_Tabs::Currency;
    default:
        return {};
    }
}

// Kept in the session, so the holiday counts as unseen again in a new one.
struct SeenHoliday {
    bool value = false;
};

VekScreen* OpenAt(ShopTabsType tab) {
    if (tab == ShopTabsType::HolidayPackages) ShopBundlesHelper::MarkHolidayAsSeen();
    std::vector<OpeningScreenBundleData::ScreenWithSuffix> screens;
    int place = 0;
    for (const ShopScreenTabData& data : ShopBundlesHelper::GetTabs()) {
        // The index counts shown tabs, not table entries. Without a starter pack and a holiday,
        // OneTimePurchase is page 0 although it is entry 2 of the table. If the wanted tab isn't
        // shown, the index stays 0 and the shop opens on its first page.
        if (data.Type == tab) place = static_cast<int>(screens.size());
        screens.emplace_back(data.ScreenType, data.VariantSuffix);
    }
    VekScreen* const first = ScreensManager::Instance().OpenNewBundleScreens(
        {.ScreenTypesWithVariantSuffix = std::move(screens), .UseBuiltInBackground = false}, BundlePath);
    VekBundleScreens* const shop = first ? first->BundleScreens() : nullptr;
    if (!shop) return first;
    shop->SetCurrentScreen(place); // several tabs share a screen type
    shop->JumpToCurrentScreen();   // the pages in between are hidden
    return shop->CurrentScreen();
}

}

FILL_HOOK(OpenShopScreen, [](VekScreen_Type screen) { return ShopBundlesHelper::OpenShopBundleScreens(screen); });
FILL_HOOK(OpenShopBundleScreens, [](ShopEntrance entrance) {
    PopupSystem::Instance().HideAll({.loginTypeStays = true}); // popups would cover the shop
    // No tab has the screen NotDefined, so for entrances other than the bank ChooseStartTab goes
    // by its own order of preference.
    ShopBundlesHelper::OpenShopBundleScreens(entrance == ShopEntrance::Bank ? Screens::Shop_Bank : Screens::NotDefined);
});
FILL_HOOK(OpenShopForFunds, [](ShopEntrance entrance) {
    VekAnalytics::SendUIShopEvent("NotEnoughCashPopup");
    // This is the hook above, not the helper's method, so the popups are hidden here too.
    OpenShopBundleScreens(entrance);
});

bool ShopBundlesHelper::IsShopTabEnabled(ShopTabsType tab) {
    using enum ShopTabsType;
    if (tab == SpecialDeals) return false; // these deals have their own tabs
    if (tab == StarterPack) return SpecialOffersController::HasAvailableOffer(IapType::StarterPack);
    if (tab == HolidayPackages) return Holiday() != nullptr;
    // Tabs not named above are shown at all times; OneTimePurchase needs an available offer.
    return tab != OneTimePurchase || SpecialOffersController::HasAvailableOffer(IapType::OTP);
}

std::vector<ShopScreenTabData> ShopBundlesHelper::GetTabs() {
    std::vector<ShopScreenTabData> shown;
    for (const Tab& tab : tabs) {
        if (!IsShopTabEnabled(tab.type)) continue;
        // This reference is valid only until the next emplace_back, which may move the elements.
        ShopScreenTabData& data =
            shown.emplace_back(ShopScreenTabData{tab.type, tab.screen, tab.variant, TitleOf(tab.type), {}});
        if (tab.redDot != NotificationTypes::None) data.RedDotNotificationsToListenFor = {tab.redDot};
    }
    return shown;
}

// The moment when the tab's offers end or change, not a remaining duration. A default DateTime
// stands for a tab without a timer.
DateTime ShopBundlesHelper::GetTabTimer(ShopTabsType tab) {
    using enum ShopTabsType;
    switch (tab) {
    case StarterPack:
        return SpecialOffersController::GetOfferHandler(IapType::StarterPack)
            ->TimeUntilOffersExpire()
            .value_or(DateTime());
    case HolidayPackages:
        return HolidayEnd().value_or(DateTime());
    case OneTimePurchase:
        return CohortsABTestingController::IsIndividualOffersActive() && OTPOffersHandler::OTPOfferStillAvaliable()
                   ? OTPTimerReset()
                   : DateTime();
    case DailySpecialDeals:
        return TimerReset(ShowingSpecialDealType::Daily);
    case WeeklySpecialDeals:
        return TimerReset(ShowingSpecialDealType::Weekly);
    case MonthlySpecialDeals:
        return TimerReset(ShowingSpecialDealType::Monthly);
    default:
        return {};
    }
}

ShopTabsType ShopBundlesHelper::ChooseStartTab(VekScreen_Type requested) {
    using enum ShopTabsType;
    // The first match wins, so a request for IAPStore_SpecialDeals gives the daily tab, never the
    // weekly one. If the requested tab is disabled, the choice falls to the tabs with limited
    // offers below.
    for (const Tab& tab : tabs)
        if (tab.screen == requested && IsShopTabEnabled(tab.type)) return tab.type;
    for (const ShopTabsType tab : {StarterPack, HolidayPackages, OneTimePurchase})
        if (IsShopTabEnabled(tab)) return tab;
    return IAPController::Get().HasAvailablePurchaseIAPS(IapType::SpecialDeal) ? DailySpecialDeals : CurrencyBank;
}

VekScreen* ShopBundlesHelper::OpenShopBundleScreens(VekScreen_Type startingScreen) {
    return OpenShopBundleScreens(ChooseStartTab(startingScreen));
}

VekScreen* ShopBundlesHelper::OpenShopBundleScreens(ShopTabsType tab) {
    // Where purchases aren't allowed, the bank opens as a single screen without the other tabs,
    // whatever tab was asked for.
    if (!Util::IAPSAllowed()) return ScreensManager::Instance().Open(Screens::Shop_Bank);
    VekScreen* const opened = OpenAt(tab);
    RefreshNotificationsForIAPs();
    return opened;
}

void ShopBundlesHelper::RefreshNotificationsForIAPs() {
    NotificationManager& notifications = NotificationManager::Instance();
    // No tab in the table has this notification, so the loop below wouldn't refresh it.
    notifications.RequestRefreshNotification(NotificationTypes::ClaimableFreeDeals);
    for (const Tab& tab : tabs)
        if (tab.redDot != NotificationTypes::None) notifications.RequestRefreshNotification(tab.redDot);
}

DateTime ShopBundlesHelper::TimerReset(ShowingSpecialDealType type) {
    // Both days come from the UTC day of ServerDateTime, so the device's time zone doesn't move
    // the reset.
    const DateTime tomorrow = ServerDateTime::UtcBeginOfNextDay().DateTime;
    const DateTime today = tomorrow - TimeSpan::FromDays(1);
    // Gives the start of the next Monday. On a Wednesday (3), tomorrow is Thursday and 7 - 3 = 4
    // more days lead to Monday. On a Sunday, 7 % 7 = 0, so tomorrow is already the Monday; without
    // the remainder it would be a week late.
    if (type == ShowingSpecialDealType::Weekly)
        return tomorrow + TimeSpan::FromDays((7 - today.DayOfWeek()) % 7); // Sunday is 0
    // Gives the first day of the next month: on 20 May, 20 June minus 19 days is 1 June. The day
    // is taken from the shifted date, so the result is a first of the month even if the shift
    // changes the day number.
    if (type == ShowingSpecialDealType::Monthly)
        return today.AddMonths(1) - TimeSpan::FromDays(today.AddMonths(1).Day() - 1);
    return tomorrow;
}

// Types other than Monthly and Weekly count as Daily, just as in TimerReset.
IapDisplayLocation ShopBundlesHelper::GetDisplayLocationFromDealType(ShowingSpecialDealType type) {
    if (type == ShowingSpecialDealType::Monthly) return IapDisplayLocation::Monthly;
    return type == ShowingSpecialDealType::Weekly ? IapDisplayLocation::Weekly : IapDisplayLocation::Daily;
}

// Counted from the player's own onboarding, so the end differs between players. Before onboarding
// is complete, the result is a default DateTime.
DateTime ShopBundlesHelper::OTPTimerReset() {
    const UserInfo* const user = UserController::User();
    if (!user || !user->OnboardCompletionTime) return {};
    return *user->OnboardCompletionTime + ConfigHelper::GetTimeSpan(ConfigTypes::otp_avaliable_time);
}

// Has a value only while the fighter is still Unclaimable and its time is running. It is null
// before onboarding is complete, in any other claim state and once the end has passed. The
// configured length is in seconds.
std::optional<DateTime> ShopBundlesHelper::BonusFighterEnd() {
    const UserInfo* const user = UserController::User();
    if (!user || !user->OnboardCompletionTime ||
        UserController::UserBonuses().BonusFighterClaimState() != BonusFighterClaimState::Unclaimable)
        return std::nullopt;
    const DateTime end = *user->OnboardCompletionTime +
                         TimeSpan::FromSeconds(ConfigHelper::Get(ConfigTypes::otp_bonus_fighter_validity_time));
    return ServerDateTime::TimeHasExpired(end) ? std::nullopt : std::optional(end);
}

RowPointer<ChestGRSI> ShopBundlesHelper::KeyChest() {
    return Storage::GetGrid<ChestGSI>()->Get(ChestType::IAPBonusChest);
}

// Also false when the table has no such chest.
bool ShopBundlesHelper::CanOpenKeyChest() {
    const auto chest = KeyChest();
    return chest && UserController::UserEconomy().CanBuy(chest->Price);
}

std::optional<DateTime> ShopBundlesHelper::HolidayEnd() {
    const auto event = Holiday();
    return event ? std::optional(event->GetMostRecentInstanceEnd()) : std::nullopt;
}

// Only the first call in a session asks for a refresh of the red dot; the exchange returns true
// for later calls.
void ShopBundlesHelper::MarkHolidayAsSeen() {
    if (!std::exchange(Session::Get<SeenHoliday>().value, true))
        NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::HolidayEvent);
}

bool ShopBundlesHelper::HasSeenHoliday() {
    return Session::Get<SeenHoliday>().value;
}

}
