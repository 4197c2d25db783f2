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

// In the order in which they stand.
ENUMERATION(ShopTabsType, std::int32_t, StarterPack = 0, HolidayPackages = 1, OneTimePurchase = 2, SpecialDeals = 3,
            DailySpecialDeals = 4, WeeklySpecialDeals = 5, MonthlySpecialDeals = 6, ClothingSpecialDeals = 7,
            GrowthFunds = 8, Subscriptions = 9, CurrencyBank = 10);
ENUMERATION(ShowingSpecialDealType, std::int32_t, Daily = 0, Weekly = 1, Monthly = 2, Clothing = 3);

struct ShopScreenTabData {
    ShopTabsType Type{};
    VekScreen_Type ScreenType{};
    std::string VariantSuffix; // of its template
    std::string LocalizationString;
    std::vector<NotificationTypes> RedDotNotificationsToListenFor;
};

// Opens the shop: all that it sells stands side by side, each kind behind its tab.
namespace ShopBundlesHelper {

// NotDefined lets the shop choose what is seen first.
VekScreen* OpenShopBundleScreens(VekScreen_Type startingScreen = Screens::NotDefined);
VekScreen* OpenShopBundleScreens(ShopTabsType tab);

bool IsShopTabEnabled(ShopTabsType tab);
std::vector<ShopScreenTabData> GetTabs();
DateTime GetTabTimer(ShopTabsType tab);
ShopTabsType ChooseStartTab(VekScreen_Type requested);
void RefreshNotificationsForIAPs();

// When other deals take the place of these.
DateTime TimerReset(ShowingSpecialDealType type);
IapDisplayLocation GetDisplayLocationFromDealType(ShowingSpecialDealType type);
// Until when a new player finds the vault.
DateTime OTPTimerReset();
// Until when a fighter comes along with what he buys there; empty when none does.
std::optional<DateTime> BonusFighterEnd();
// The chest in it, whose price is in keys; null without one.
RowPointer<ChestGRSI> KeyChest();
bool CanOpenKeyChest();
// While there are holidays. They are new once in a run of the game.
std::optional<DateTime> HolidayEnd();
void MarkHolidayAsSeen();
bool HasSeenHoliday();

}

}
