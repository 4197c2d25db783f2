/*
 * Names popups as typed constants, so that opening one ties its name to the type of data it
 * expects.
 */
#pragma once

#include "client/screens/Screen.h"

namespace tolvex {

/* Declarations are enough to name the types here; code that creates the data needs the full
   definitions. */
struct BundleContent;
struct CurrencyPurchase;
struct CurrencyTip;
struct MilestoneContents;
struct SearchWindowSetup;
/* The underlying type must match the one in the enum's definition. */
enum class CurrencyType : std::int16_t;
enum class LocKitLocalizationFeatureTranslationKey : std::int32_t;

namespace Popups {
inline constexpr Popup<BundleContent> BundleContentScreen{"BundleContentScreen"};
inline constexpr Popup<CurrencyType> CurrencyInfoPopup{"CurrencyInfoPopup"};
inline constexpr Popup<CurrencyTip> CurrencyTipPopup{"CurrencyTipPopup"};
inline constexpr Popup<LocKitLocalizationFeatureTranslationKey> FeatureInformationPopup{"FeatureInformationPopup"};
inline constexpr Popup<CurrencyPurchase> GenericCurrencyBuyPopup{"GenericCurrencyBuyPopup"};
inline constexpr Popup<MilestoneContents> MilestoneContentsDisplay{"MilestoneContentsDisplay"};
inline constexpr Popup<SearchWindowSetup> SearchWindow{"SearchWindow"};
inline constexpr Popup<> ZazeLinkPopup{"ZazeLinkPopup"};
}

}
