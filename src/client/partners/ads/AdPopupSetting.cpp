/*
 * Fills the popup's settings for the moments before and after a video, with a shared choice of the
 * line about the videos left.
 */
#include "client/partners/ads/AdPopupSetting.h"

#include "client/language/GlobalizationServiceFormatter.h"
#include "texts/Popups.h"

namespace tolvex {

using namespace ScriptLocalization;

namespace {

// Zero and negative numbers get the text for the last video.
std::string LeftAfterwards(int count) {
    return count < 1 ? std::string(Screens_Popup_AdPopup::AdLastSubText)
                     : Screens_Popup_AdPopup::AdStandardSubText(GlobalizationServiceFormatter::NumberToString(count));
}

}

// Subtracts the video on offer: with 3 left the text says 2, and with 1 left it is the text for
// the last one.
AdPopupSetting AdPopupSetting::CurrencyPrePopupSetting(ItemIdCounts items, int amountOfAdsLeft, Delegate<> onWatch) {
    return {.MainString = Screens_Popup_AdPopup::CurrencyPreAdMainText,
            .SubString = LeftAfterwards(amountOfAdsLeft - 1),
            .PressToWatch = true,
            .Items = std::move(items),
            .OnWatch = std::move(onWatch)};
}

// Expects the number after this video was counted, so nothing is subtracted.
AdPopupSetting AdPopupSetting::CurrencyPostPopupSetting(ItemIdCounts items, int amountOfAdsLeft) {
    return {.MainString = Screens_Popup_AdRewardPopup::AsAThankYou,
            .SubString = LeftAfterwards(amountOfAdsLeft),
            .PressToWatch = false,
            .Items = std::move(items),
            .OnWatch = {}};
}

}
