/*
 * Shows the gym's stash and lets the player collect it, with or without a boost for watching a
 * video. ShowGymStashPopup collects directly while the popup is snoozed; otherwise it opens the
 * popup and keeps the caller's callback in done. Collect answers that callback with the paid
 * amounts, Hidden with empty ones if nothing was collected. ShowValues draws the current state
 * from GymStashController, repeatedly while the popup is active and again after loading or a
 * failure.
 */
#include "client/gym/views/GymStashPopup.h"

#include "base/core/CustomDate.h"
#include "base/core/Seconds.h"
#include "client/device/audio/AudioManager.h"
#include "client/foundation/Constant.h"
#include "client/foundation/Service.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/gym/GymStashController.h"
#include "client/gym/StashPopups.h"
#include "client/gym/views/StashCurrencyRow.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/partners/IAdvertisingService.h"
#include "client/player/DisplayTexts.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreenElementsHelper.h"
#include "client/widgets/ButtonText.h"
#include "client/widgets/GenericRewardPopup.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/MemberHelper.h"
#include "texts/Common.h"
#include "texts/Gym.h"
#include "texts/Popups.h"

namespace tolvex {

using namespace ScriptLocalization;

namespace {

constexpr const char* SnoozedKey = "GymCashStashBoostSnoozed";

bool IsSnoozed() {
    const DateTime now = CustomDate::ServerNow();
    const DateTime since = UserPlayerPrefs::GetDateTime(SnoozedKey, {}, true);
    // If the clock was set back, the snooze must still end.
    if (since > now) UserPlayerPrefs::SetDateTime(SnoozedKey, now);
    // A default date means that the popup was never snoozed. If the stored date is an hour ahead,
    // the minimum makes the difference 0 and the day starts again from now.
    return since != DateTime() && (now - std::min(since, now)).TotalSeconds() < day;
}

}

DESCRIBE(GymStashPopup, PopupPanel) {
    FIELDS(stash, currencies, stashFillPercentageLabel, fill, fullInTimer, backAfter, snooze, noMoreCheck, collect,
           boost, boostedAmount, options);
    HANDLERS(OnCollect, OnBoost, Options);
}

void GymStashPopup::ShowGymStashPopup(const Delegate<const ItemIdCounts&>& done) {
    if (IsSnoozed()) {
        // Shared with the failure handler, which answers with empty amounts. Without that answer
        // the caller would go on waiting after a failed request.
        const auto told = std::make_shared<Delegate<const ItemIdCounts&>>(done);
        return GymStashController::CollectGymStash(done, {told, [told] { (*told)({}); }});
    }
    auto* const popup = dynamic_cast<GymStashPopup*>(PopupSystem::Instance().Show(Popups::GymStashPopup, false));
    if (popup) popup->done = done;
}

void GymStashPopup::Refresh() {
    // ShowGymStashPopup passes false as the subject, so snoozing is only offered when the popup
    // was opened that way.
    snooze->SetActive(!Subject());
    const TimeSpan gone = ConfigHelper::GetTimeSpan(ConfigTypes::stash_collect_time);
    backAfter->SetText(Screens_Popup_GymStashPopup::BackAfter(
        Util::IntToTimeString(static_cast<std::int32_t>(gone.TotalSeconds()), 1)));
    noMoreCheck->SetValueSilently(false);
    // Must come before ShowValues, which disables collecting, the boost and the check box while
    // the highlight exists.
    if (!optionsHighlight && GymStashController::ShowGymStashHighlight())
        optionsHighlight = ScreenElementsHelper::GetWidgetHighlight(*options->GetComponent<ui::Widget>());
    // Draws what is known now; the request below draws again once it has been answered.
    ShowValues();
    GymStashController::GetGymStash({this, &GymStashPopup::ShowValues}, Failure::IsTold);
}

void GymStashPopup::Started() {
    const auto goOn = [this] {
        if (IsActive()) ShowValues();
    };
    CallRepeatedly({this, goOn}, 1, 1);
}

void GymStashPopup::ShowValues() {
    currencies->Show(StashCurrency::All());
    const float progress = GymStashController::GetCurrentStashFillProgress();
    stash->SetSpriteName(GymStashController::GetStashIconSpriteName());
    stashFillPercentageLabel->SetText(GlobalizationServiceFormatter::PercentToString(progress));
    fill->SetValue(progress);
    const DateTime full = GymStashController::GetStashCapTime();
    // Checked first, so an empty gym isn't reported as having a full stash.
    if (GymStashController::IsGymEmpty())
        fullInTimer->OverrideLabelText(Screens_Popup_GymStashPopup::GymIsEmpty);
    else if (full <= CustomDate::ServerNow())
        fullInTimer->OverrideLabelText(Screens_Popup_GymStashPopup::StashIsFull);
    else
        fullInTimer->StartupNewCountdownWithCustomPrefixFormat(
            full,
            {this, [](const std::string& time) -> std::string { return Screens_Popup_GymStashPopup::FullIn(time); }});
    const bool canCollect = !optionsHighlight && GymStashController::HasItemsToCollect();
    collect->SetInteractable(canCollect);
    const auto* const advertising = Service::TryGet<IAdvertisingService>();
    // The boost needs all that plain collecting needs, and also a video that is available.
    boost->SetInteractable(canCollect && advertising && advertising->IsVideoAdsAvailable(VideoAd::CollectStashBoost));
    const GymStashController::Amounts amounts = GymStashController::CurrentStash();
    // Null if the stash holds no cash; the boosted amount is then calculated from 0.
    const double* const cash = amounts.Find(static_cast<std::int32_t>(CurrencyType::Cash));
    const double more = ConfigHelper::Get(ConfigTypes::gym_stash_boost_multiplier) - 1;
    // A multiplier of 1.5 is shown as 50 percent. Rounding matters because 1.15 - 1 is slightly
    // less than 0.15 in floating point and would be cut to 14.
    SetButtonText(*boost, Game_Common::PercentIncrease(std::lround(more * 100)));
    boostedAmount->SetText(GlobalizationServiceFormatter::NumberToString(
        CollectableHelper::GetBoostedGymCashAmount(cash ? static_cast<std::int32_t>(*cash) : 0)));
    noMoreCheck->interactable = !optionsHighlight;
}

void GymStashPopup::OnBoost() {
    const auto watched = [this](bool toTheEnd) {
        // A video that is stopped early collects nothing and leaves the popup open.
        if (toTheEnd) Collect(true);
    };
    Service::Get<IAdvertisingService>().ShowVideoAd(VideoAd::CollectStashBoost, {this, watched},
                                                    {.autoShowReward = true});
}

void GymStashPopup::Collect(bool isBoosted) {
    // The check box takes effect only on collecting; closing the popup discards it.
    if (noMoreCheck->Value()) UserPlayerPrefs::SetDateTime(SnoozedKey, CustomDate::ServerNow());
    // Both callbacks hold the cover, though neither uses it, so that it lasts until the request is
    // answered.
    const auto cover = PopupSystem::Instance().CoverWithLoading();
    const auto paid = [this, cover](const ItemIdCounts& amounts) {
        // The callback must be taken out before Hide. Hidden answers whatever is left in done with
        // empty amounts, and the caller would hear twice.
        std::exchange(done, {})(amounts);
        Hide();
        if (!Subject()) return; // the sign already shows the result
        AudioManager::Instance().PlaySound(UISound::Gold);
        PopupSystem::Instance().Show(Popups::GenericRewardPopup, ReceivedReward{amounts});
    };
    const auto failed = [this, cover, isBoosted] {
        // The player has already watched the video, so the service is told that it still owes the
        // reward.
        if (isBoosted) Service::Get<IAdvertisingService>().OweReward(VideoAd::CollectStashBoost);
        ShowValues();
    };
    GymStashController::CollectGymStash({this, paid}, {this, failed}, isBoosted);
}

void GymStashPopup::Options() {
    // Opening the options counts as having seen them. With the highlight gone, the next ShowValues
    // can enable the buttons again.
    if (optionsHighlight) optionsHighlight->Object().Destroy();
    PopupSystem::Instance().Show(Popups::GymStashSettingsPopup, {this, &GymStashPopup::ShowValues});
}

// A new option must be looked at first.
void GymStashPopup::CloseOnBackButton() {
    if (!optionsHighlight) PopupPanel::CloseOnBackButton();
}

// Closing without collecting leaves the stash unchanged.
void GymStashPopup::Hidden() {
    if (optionsHighlight) optionsHighlight->Object().Destroy();
    // Tells the caller that nothing was collected, which lets the sign react to taps again. After
    // a payment done is already empty.
    std::exchange(done, {})({});
}

}
