#pragma once

#include "base/core/DateTime.h"
#include "client/screens/NotificationTypes.h"
#include "client/screens/Screen.h"
#include "shared/enums/IapDisplayLocation.h"
#include "shared/tables/ChestGSI.h"

#include <optional>
#include <string>
#include <vector>

namespace tolvex {

class VekScreen;

// In the order of the tabs.
ENUMERATION(ShopTabsType, std::int32_t, StarterPack = 0, HolidayPackages = 1, OneTimePurchase = 2, SpecialDeals = 3,
            DailySpecialDeals = 4, WeeklySpecialDeals = 5, MonthlySpecialDeals = 6, ClothingSpecialDeals = 7,
            GrowthFunds = 8, Subscriptions = 9, CurrencyBank = 10);
ENUMERATION(ShowingSpecialDealType, std::int32_t, Daily = 0, Weekly = 1, Monthly = 2, Clothing = 3);

struct ShopScreenTabData {
    ShopTabsType Type{};
    VekScreen_Type ScreenType{};
    std::string VariantSuffix; // suffix of the screen's template
    std::string LocalizationString;
    std::vector<NotificationTypes> RedDotNotificationsToListenFor;
};

// Opens the shop, with a tab for each kind of product.
namespace ShopBundlesHelper {

// With NotDefined the shop chooses the first tab.
VekScreen* OpenShopBundleScreens(VekScreen_Type startingScreen = Screens::NotDefined);
VekScreen* OpenShopBundleScreens(ShopTabsType tab);

bool IsShopTabEnabled(ShopTabsType tab);
std::vector<ShopScreenTabData> GetTabs();
DateTime GetTabTimer(ShopTabsType tab);
ShopTabsType ChooseStartTab(VekScreen_Type requested);
void RefreshNotificationsForIAPs();

// When new deals replace the current ones.
DateTime TimerReset(ShowingSpecialDealType type);
IapDisplayLocation GetDisplayLocationFromDealType(ShowingSpecialDealType type);
// When the vault closes for a new player.
DateTime OTPTimerReset();
// The end of the fighter offer in the vault; nullopt when there is none.
std::optional<DateTime> BonusFighterEnd();
// The vault's chest, with a price in keys; null without one.
RowPointer<ChestGRSI> KeyChest();
bool CanOpenKeyChest();
// nullopt outside holidays. Holiday offers count as new once per session.
std::optional<DateTime> HolidayEnd();
void MarkHolidayAsSeen();
bool HasSeenHoliday();

}

}
