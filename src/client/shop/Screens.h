/*
 * Declares the shop's screens and popups as typed constants. The template argument is the data
 * that goes with the screen or popup, and the number or string in braces identifies it. Code that
 * opens one names the constant and passes data of that type, so a mismatch can show up when
 * compiling.
 */
#pragma once

#include "client/screens/Screen.h"

#include <cstdint>
#include <memory>

namespace tolvex {

/* Declarations are enough for template arguments; code that creates such data needs the full
   types. */
struct CashPack;
class IAPData;
class OfferData;
struct PaymentQuestion;
struct PurchaseResult;
struct PurchasedAmount;

namespace Screens {
inline constexpr Screen<> Shop_Bank{53};
inline constexpr Screen<std::shared_ptr<IAPData>> Shop_Item_BankInfoCredits{54};
inline constexpr Screen<CashPack> Shop_Item_BankInfoCash{72};
inline constexpr Screen<> Shop_OneTimePurchaseScreen{98};
/* Shared by the daily, weekly, monthly and clothing tabs, which ShopBundlesHelper tells apart by a
   variant suffix. */
inline constexpr Screen<> IAPStore_SpecialDeals{99};
inline constexpr Screen<> IAPStore_GrowthFunds{109};
inline constexpr Screen<> IAPStore_Subscriptions{127};
inline constexpr Screen<> IAPStore_HolidayPackages{141};
inline constexpr Screen<> IAPStore_StarterPack{144};
}

namespace Popups {
inline constexpr Popup<> AdPerksPopup{"AdPerksPopup"};
inline constexpr Popup<PurchasedAmount> CashPurchaseCompletePopup{"CashPurchaseCompletePopup"};
/* The offer popups share ownership of their offer and can't change it through this pointer. */
inline constexpr Popup<std::shared_ptr<const OfferData>> DealsPackPopup{"DealsPackPopup"};
inline constexpr Popup<std::shared_ptr<const OfferData>> DealsPackPopup_variantB{"DealsPackPopup_variantB"};
inline constexpr Popup<std::shared_ptr<const OfferData>> MJDealPopup{"MJDealPopup"};
inline constexpr Popup<std::shared_ptr<const OfferData>> OTPPackPopup{"OTPPackPopup"};
inline constexpr Popup<> OffersCoolDownInfoPopup{"OffersCoolDownInfoPopup"};
inline constexpr Popup<PaymentQuestion> PaymentWindow{"PaymentWindow"};
inline constexpr Popup<PurchaseResult> PurchaseResponsePopup{"PurchaseResponsePopup"};
inline constexpr Popup<PurchaseResult> PurchaseResponsePopup_Credits{"PurchaseResponsePopup_Credits"};
inline constexpr Popup<PurchaseResult> PurchaseResponsePopup_SpecialDeals{"PurchaseResponsePopup_SpecialDeals"};
inline constexpr Popup<std::shared_ptr<const OfferData>> SpecialDealPopup{"SpecialDealPopup"};
inline constexpr Popup<std::int32_t> VaultRaidPopup{"VaultRaidPopup"};
}

}
