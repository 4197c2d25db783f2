/*
 * Names the popups as typed constants, so that a caller can open one without including its view,
 * and the compiler checks the data passed along. The data types are only declared; code that
 * builds such data needs their definitions.
 */
#pragma once

#include "client/screens/Screen.h"

#include <vector>

namespace tolvex {

struct AdPopupSetting;
struct AdShowing;
struct ItemIdCount;
struct SurveyToAsk;

namespace Popups {
inline constexpr Popup<AdPopupSetting> AdPopup{"AdPopup"};
inline constexpr Popup<> AdRemovalPopup{"AdRemovalPopup"};
inline constexpr Popup<AdShowing> AdvertisementWindow{"AdvertisementWindow"};
inline constexpr Popup<> DailyGiftPopup{"DailyGiftPopup"};
inline constexpr Popup<> GottaAskSurveyPopup{"GottaAskSurveyPopup"};
inline constexpr Popup<std::vector<ItemIdCount>> OfferwallRewardPopup{"OfferwallRewardPopup"};
inline constexpr Popup<SurveyToAsk> SurveyWindow{"SurveyWindow"};
inline constexpr Popup<> VideoRewardsPopup{"VideoRewardsPopup"};
}

}
