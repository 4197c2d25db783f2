/*
 * Drives the button with which a player watches videos for VIP points, and the red dot that draws
 * attention to it. UpdateAvailability recomputes the whole state from the advertising service. It
 * runs when the button is shown, when availability changes, after a video and when the countdown
 * to the next day ends. The red dot reads a flag kept for the whole process, which is set by a tap
 * or by leaving the screen.
 */
#include "client/partners/ads/views/VIPAdButton.h"

#include "base/core/Process.h"
#include "base/core/ServerDateTime.h"
#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "client/foundation/BlockedFeatures.h"
#include "client/foundation/Service.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/partners/IAdvertisingService.h"
#include "client/quests/ManagerJourneyController.h"
#include "client/screens/NotificationManager.h"
#include "client/widgets/ButtonText.h"
#include "client/widgets/RealtimeTimer.h"
#include "shared/data/Storage.h"
#include "shared/tables/AdV2RewardGSI.h"
#include "texts/Common.h"
#include "texts/Popups.h"
#include "texts/Shop.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(VIPAdButton, Component) {
    FIELDS(watch, timer, availableAdsTotalLabel);
    HANDLERS(OnTap);
}

namespace {

constexpr VideoAd Placement = VideoAd::GetVIP_VIPScreen;

IAdvertisingService& Ads() {
    return Service::Get<IAdvertisingService>();
}

// Kept until the program ends.
struct SeenOffer {
    bool isSeen = false;
};

// The flag must be set before the refresh is requested, because the red dot's rule reads it.
void MarkAsSeen() {
    Process::Get<SeenOffer>().isSeen = true;
    NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::VIPAds);
}

// TryGet lets the rule answer false while there is no advertising service.
const RedDotRule redDot(NotificationTypes::VIPAds, [] {
    const auto* const ads = Service::TryGet<IAdvertisingService>();
    return ads && !Process::Get<SeenOffer>().isSeen && ManagerJourneyController::IsFirstChapterCompleted() &&
           ads->IsVideoAdsAvailable(Placement);
});

}

void VIPAdButton::Created() {
    // Returns before subscribing, so a blocked device gets no availability updates.
    if (IsDeviceFeatureBlocked(DeviceFeature::Advertisements)) return Object().SetActive(false);
    Ads().OnVideoAdAvailabilityStateChanged += {this, [this](bool) { UpdateAvailability(); }};
}

void VIPAdButton::Shown() {
    const ItemIdCounts reward = Storage::GetGrid<AdV2RewardGSI>()->GetMaxReward(Placement, 1);
    SetButtonText(*watch, Game_Common::UnitIncrease(GlobalizationServiceFormatter::NumberToString(
                              reward.empty() ? 0 : reward.front().Count)));
    UpdateAvailability();
}

void VIPAdButton::Hidden() {
    MarkAsSeen();
}

// With 5 views left in total but none today, the button is disabled, the label says 5 and the
// timer runs until midnight UTC, then calls this again. With 0 in total there is no timer, as no
// new day brings more.
void VIPAdButton::UpdateAvailability() {
    const std::int16_t total = Ads().TotalViewsRemaining(Placement);
    const bool isForToday = Ads().DailyViewsRemaining(Placement) > 0;
    watch->SetInteractable(total > 0 && isForToday && Ads().IsVideoAdsAvailable(Placement));
    availableAdsTotalLabel->SetText(
        total > 0 ? std::string(Screens_Popup_VipAds::LeftTotal(GlobalizationServiceFormatter::NumberToString(total)))
                  : std::string(Screens_Vip::AllAdsWatched));
    const bool isTomorrow = total > 0 && !isForToday;
    timer->Object().SetActive(isTomorrow);
    if (isTomorrow)
        timer->StartupNewCountdown(ServerDateTime::UtcBeginOfNextDay(), Screens_VIP::ResetsIn,
                                   {{0, {this, &VIPAdButton::UpdateAvailability}}});
}

void VIPAdButton::OnTap() {
    MarkAsSeen();
    Ads().ShowVideoAd(Placement, {this, [this](bool) { UpdateAvailability(); }}, {.autoShowReward = true});
}

}
