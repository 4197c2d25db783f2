/*
 * Decides which rewards for watching can be earned now, and shows them in the hub's button, the
 * popup with all kinds and the popup of the daily gift. CanEarn is the common test: the reward
 * buttons use it for their visibility, and the hub's button uses it to choose its title. State is
 * not stored but computed again after events and by a repeated check, since stamina and days
 * change without an event. A click leads to a popup of its own for some placements, and otherwise
 * to the video, with a question first unless advertisements were removed by a purchase.
 */
#include "client/partners/ads/views/VideoRewards.h"

#include "base/ui/Label.h"
#include "client/fighters/Screens.h"
#include "client/fighters/StaminaRefill.h"
#include "client/foundation/BlockedFeatures.h"
#include "client/foundation/PopupHooks.h"
#include "client/foundation/Service.h"
#include "client/gym/Gym.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/partners/AdPerksChanged.h"
#include "client/partners/IAdvertisingService.h"
#include "client/partners/ads/AdPerkController.h"
#include "client/partners/ads/AdPopupSetting.h"
#include "client/partners/ads/Screens.h"
#include "client/player/CohortsABTestingController.h"
#include "client/player/CurrencyDataCollection.h"
#include "client/player/UserController.h"
#include "client/quests/ManagerJourneyController.h"
#include "client/screens/NotificationManager.h"
#include "client/screens/PopupSystem.h"
#include "client/shop/IAPController.h"
#include "client/widgets/BundleContentDisplay.h"
#include "client/widgets/RealtimeTimer.h"
#include "shared/data/Storage.h"
#include "shared/tables/AdV2GSI.h"
#include "shared/tables/TrainingCostGSI.h"
#include "texts/Advertisements.h"
#include "texts/Currencies.h"
#include "texts/Hub.h"
#include "texts/Popups.h"
#include "texts/Shop.h"
#include "texts/Training.h"

#include <algorithm>
#include <limits>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(RewardedVideoAdButton, Component) {
    FIELDS(videoAdPlacement, staysVisible, title, note, watch);
    HANDLERS(OnVideoAdClicked);
}

DESCRIBE(VideoRewardsPopup, PopupPanel) {
    FIELDS(kinds);
}

DESCRIBE(VideoRewardsButton, Component) {
    HANDLERS(Press);
}

DESCRIBE(DailyGiftPopup, PopupPanel) {
    FIELDS(leftToday, possibleRewards, rewardDescription, adButton);
    HANDLERS(OnClaim);
}

namespace {

IAdvertisingService& AdService() {
    return Service::Get<IAdvertisingService>();
}

RowPointer<AdV2GRSI> RowOf(VideoAd placement) {
    return Storage::GetGrid<AdV2GSI>()->Get(placement);
}

std::string LeftToday(VideoAd placement) {
    return Screens_Popup_DailyGiftPopup::LeftToday(
        GlobalizationServiceFormatter::NumberToString(AdService().DailyViewsRemaining(placement)),
        GlobalizationServiceFormatter::NumberToString(RowOf(placement)->MaxViewingsPerDay));
}

// The fighter with the least stamina of those who are too tired for any training; null when all can train.
FighterPointer FindTired() {
    // With training costs of 10, 15 and 20, least becomes 10. Of fighters with 12, 7 and 3 stamina
    // the one with 3 is returned. A fighter with exactly 10 can still train and is not tired.
    std::int32_t least = std::numeric_limits<std::int32_t>::max();
    for (const auto& [key, cost] : Storage::GetGrid<TrainingCostGSI>()->Values())
        least = std::min<std::int32_t>(least, cost->StaminaCost);
    FighterPointer tired;
    // Without a current gym there is nobody to refill, so the result is null.
    if (!Gym::Current()) return tired;
    for (const FighterPointer& fighter : Gym::Current()->OwnedFighters())
        if (fighter->Stamina() < least && (!tired || fighter->Stamina() < tired->Stamina())) tired = fighter;
    return tired;
}

ItemIdCounts RewardOf(VideoAd placement) {
    return AdService().GetTotalAdRewardDepndingOnGymTierAndVipLevel(*RowOf(placement), placement);
}

// The checks go from general to special. User data comes first because the later ones depend on
// the player's state, such as the gym's fighters. Stamina and survey have an extra condition and
// must also pass the availability check at the end.
bool CanEarn(VideoAd placement) {
    if (!UserController::HasUserData()) return false;
    // Perks are decided here alone; the service is not asked whether a video is available.
    if (placement == VideoAd::AdPerk)
        return AdPerkController::IsFeatureActive() && !IsDeviceFeatureBlocked(DeviceFeature::Advertisements);
    if (placement == VideoAd::GetStamina_TrainingPopup && !FindTired()) return false;
    if (placement == VideoAd::GottaAskSurvey && !CohortsABTestingController::IsMorviskSurveyActive()) return false;
    return AdService().IsVideoAdsAvailable(placement);
}
}

// Answers false while there is no advertising service, so the red dot below can be evaluated at
// any time.
FILL_HOOK(IsDailyGiftAvailable, [] {
    const auto* const ads = Service::TryGet<IAdvertisingService>();
    return ads && ads->IsVideoAdsAvailable(VideoAd::DailyGift);
});
static const RedDotRule dailyGift(NotificationTypes::DailyGiftAvailable, [] { return IsDailyGiftAvailable(); });
FILL_HOOK(ShowDailyGiftPopup, [] { PopupSystem::Instance().Show(Popups::DailyGiftPopup); });

void VideoRewardsPopup::Refresh() {
    // The argument has no effect, as UpdateButtonState ignores it and looks up the state itself.
    for (const auto& kind : kinds)
        kind->UpdateButtonState(true);
    AdService().PreloadSurvey();
}

void RewardedVideoAdButton::Created() {
    AdService().OnVideoAdAvailabilityStateChanged += {this, &RewardedVideoAdButton::UpdateButtonState};
    AdService().OnSurveyAvailabilityStateChanged += {this, &RewardedVideoAdButton::UpdateButtonState};
    MessageHub::Instance().Subscribe<AdPerksChanged>(
        {this, [this](const AdPerksChanged&) { UpdateButtonState(true); }});
    // There is no event when a fighter has rested, or when a new day brings new videos.
    CallRepeatedly({this, &RewardedVideoAdButton::Refresh}, 1, 1);
}

void RewardedVideoAdButton::Started() {
    Refresh();
}

void RewardedVideoAdButton::Refresh() {
    // Started and the repeated check can come before the player's data is loaded; the button then
    // stays as it is.
    if (UserController::HasUserData()) UpdateButtonState(true);
}

// The unnamed parameter is there so that the method fits the availability events. An event is only
// a reason to look again, whatever value it brings.
void RewardedVideoAdButton::UpdateButtonState(bool) {
    const bool canEarn = CanEarn(videoAdPlacement);
    // Used up means that none are left today, not that a video is missing for the moment. With
    // staysVisible and 0 of 3 left, the button remains without its watch part and the note shows 0
    // of 3. With 1 left but no video ready, it is hidden entirely.
    const bool isUsedUp = !IsDeviceFeatureBlocked(DeviceFeature::Advertisements) &&
                          AdService().DailyViewsRemaining(videoAdPlacement) == 0;
    Object().SetActive(canEarn || (staysVisible && isUsedUp));
    watch->SetActive(canEarn);
    // Rows with a custom reward keep the title and note they already have, as neither a daily
    // count nor an amount is written for them.
    if (!Object().ActiveSelf() || RowOf(videoAdPlacement)->PerformCustomReward) return;
    note->SetText(LeftToday(videoAdPlacement));
    if (videoAdPlacement == VideoAd::GetStamina_TrainingPopup) return; // it has its own title
    if (videoAdPlacement == VideoAd::DailyGift)                        // of several things
        return title->SetText(Screens_Popup_VideoRewards::DailyGift);
    // Only the first item's amount appears in the title; an empty reward shows 0.
    const ItemIdCounts reward = RewardOf(videoAdPlacement);
    title->SetText(Screens_Popup_VideoRewards::UpTo(
        GlobalizationServiceFormatter::NumberToString(reward.empty() ? 0 : reward.front().Count)));
}

// Placements with their own popup must be handled before the general case, which would start a
// video for them or offer a currency reward.
void RewardedVideoAdButton::OnVideoAdClicked() {
    PopupSystem& popups = PopupSystem::Instance();
    if (videoAdPlacement == VideoAd::DailyGift) return ShowDailyGiftPopup();
    if (videoAdPlacement == VideoAd::AdPerk) return AdPerkController::ShowPopup();
    if (videoAdPlacement == VideoAd::GetStamina_TrainingPopup) {
        if (const FighterPointer tired = FindTired())
            return void(popups.Show(Popups::RefillStaminaPopup, StaminaRefill{tired, true}));
        return UpdateButtonState(true); // all fighters have rested meanwhile
    }
    if (videoAdPlacement == VideoAd::GottaAskSurvey) return void(popups.Show(Popups::GottaAskSurveyPopup));
    if (IAPController::IsRemovedAdsPackageUnlocked()) return StartShowingAd(); // there is no video to ask about
    // The popup gets StartShowingAd as its callback, so this path does not start the video itself.
    popups.Show(Popups::AdPopup, AdPopupSetting::CurrencyPrePopupSetting(
                                     RewardOf(videoAdPlacement), AdService().DailyViewsRemaining(videoAdPlacement),
                                     {this, &RewardedVideoAdButton::StartShowingAd}));
}

void RewardedVideoAdButton::StartShowingAd() {
    // No callback is passed; the button changes with the next availability event or repeated
    // check.
    AdService().ShowVideoAd(videoAdPlacement, {}, {.autoShowReward = true});
}

void VideoRewardsButton::Created() {
    AdService().OnVideoAdAvailabilityStateChanged += {this, [this](bool) { Refresh(); }};
    AdService().OnSurveyAvailabilityStateChanged += {this, [this](bool) { Refresh(); }};
    UserController::OnUserUpdated() += {this, [this](UserData&) { Refresh(); }};
    MessageHub::Instance().Subscribe<AdPerksChanged>({this, [this](const AdPerksChanged&) { Refresh(); }});
    CallRepeatedly({this, &VideoRewardsButton::Refresh}, 1, 1); // cooldowns and days end by the clock
    // Sets the right state at once instead of waiting for the first event or repeated check.
    Refresh();
}

// The title of the best reward available now; empty when there is none.
std::string VideoRewardsButton::Invitation() {
    if (!ManagerJourneyController::IsFirstChapterCompleted()) return {};
    // The order of these checks is the priority. If both the daily gift and a perk can be earned,
    // the gift gives the title.
    if (CanEarn(VideoAd::DailyGift)) return Screens_Popup_VideoRewards::DailyGift;
    if (CanEarn(VideoAd::GetCash_MainScreen) || CanEarn(VideoAd::GetCredits_MainScreen))
        return Screens_IAPShop_Tabs::Currency;
    if (CanEarn(VideoAd::AdPerk)) return FeatureInformation_AdPerks::Name;
    if (CanEarn(VideoAd::GetStamina_TrainingPopup)) return Screens_StaminaRefillPopup::Title;
    if (CanEarn(VideoAd::GottaAskSurvey)) return Survey::Title;
    return {};
}

void VideoRewardsButton::Refresh() {
    const std::string invitation = Invitation();
    // The empty text doubles as the sign that there is nothing to earn, so a new kind of reward
    // needs a title that is not empty.
    Object().SetActive(!invitation.empty());
    GetComponent<RealtimeTimer>()->OverrideLabelText(invitation);
}

void VideoRewardsButton::Press() {
    PopupSystem::Instance().Show(Popups::VideoRewardsPopup);
}

void DailyGiftPopup::Created() {
    AdService().OnVideoAdAvailabilityStateChanged += {this, [this](bool) {
                                                          // Availability can change while the popup is closed,
                                                          // and then there is nothing to redraw.
                                                          if (IsActive()) Refresh();
                                                      }};
}

void DailyGiftPopup::Refresh() {
    possibleRewards->ShowContent({}, CurrencyDataCollection::Create(RewardOf(VideoAd::DailyGift)));
    // Those who bought the removal of advertisements don't see this description.
    rewardDescription->SetActive(!IAPController::IsRemovedAdsPackageUnlocked());
    leftToday->SetText(LeftToday(VideoAd::DailyGift));
    adButton->SetActive(AdService().IsVideoAdsAvailable(VideoAd::DailyGift));
}

void DailyGiftPopup::OnClaim() {
    AdService().ShowVideoAd(VideoAd::DailyGift,
                            {this,
                             [this](bool watched) {
                                 // After a video that was not watched the popup stays open, so the
                                 // player can try again.
                                 if (watched) Hide();
                             }},
                            {.autoShowReward = true});
}

}
