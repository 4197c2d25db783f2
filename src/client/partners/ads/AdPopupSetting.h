#pragma once

#include "base/core/Delegate.h"
#include "shared/data/ItemIdCount.h"

#include <string>

namespace tolvex {

// The texts of a popup about a reward for watching: before the video, when the player can still decide, and afterwards.
struct AdPopupSetting {
    std::string MainString;
    std::string SubString;
    bool PressToWatch = false;
    ItemIdCounts Items;
    Delegate<> OnWatch;

    // `amountOfAdsLeft` is today's number, including this one.
    static AdPopupSetting CurrencyPrePopupSetting(ItemIdCounts items, int amountOfAdsLeft, Delegate<> onWatch);
    static AdPopupSetting CurrencyPostPopupSetting(ItemIdCounts items, int amountOfAdsLeft);
};

}
