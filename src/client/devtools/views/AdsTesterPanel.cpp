/*
 * Requests advertisements for testing and shows the related log entries in the panel itself. While
 * shown, the panel listens to the log and appends matching entries to its label, so its own steps
 * become visible simply by being logged. A choice in the drop-down leads to Request, which checks
 * the views remaining today, calls the service that fits the ad and ends in Finish. The test suite
 * and the integration check first make sure that the advertising service is ready.
 */
#include "client/devtools/views/AdsTesterPanel.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "base/core/MainThread.h"
#include "base/core/Text.h"
#include "base/ui/DropDownGrid.h"
#include "base/ui/Label.h"
#include "base/ui/Toggle.h"
#include "client/foundation/Service.h"
#include "client/gym/Gym.h"
#include "client/partners/IAdvertisingService.h"
#include "client/recruiting/IRecruitableFighterService.h"
#include "shared/data/Storage.h"
#include "shared/enums/CustomErrorCode.h"
#include "shared/tables/AdV2GSI.h"

#include <array>

namespace tolvex {

DESCRIBE(AdsTesterPanel, PopupPanel) {
    FIELDS(testAdsDropDown, statusLabel, autoShowRewardCheckbox);
    HANDLERS(RequestAgain, LaunchTestSuite, ValidateIntegration, ClearLog);
}

namespace {

constexpr std::array testAds{VideoAd::GetCredits_MainScreen, VideoAd::GetStamina_TrainingPopup, VideoAd::RecruitRefresh,
                             VideoAd::GetVIP_VIPScreen, VideoAd::DailyGift};
// Used for both subscribing and unsubscribing, so the two cover the same categories.
constexpr std::array listened{LogCategory::Debug, LogCategory::Info, LogCategory::Warning, LogCategory::Error,
                              LogCategory::Exception};
constexpr auto group = LogGroup::Advertising;

}

void AdsTesterPanel::Shown() {
    // The base class goes first here and last in Hidden, so the subscriptions begin and end while
    // it is in its shown state.
    PopupPanel::Shown();
    for (const LogCategory level : listened)
        Log::Subscribe(level, {this, &AdsTesterPanel::LogTolvexConsoleTestAd});
}

void AdsTesterPanel::Hidden() {
    for (const LogCategory level : listened)
        Log::Unsubscribe(level, {this, &AdsTesterPanel::LogTolvexConsoleTestAd});
    PopupPanel::Hidden();
}

void AdsTesterPanel::Refresh() {
    ClearLog();
    std::vector<ui::DropDownItemData> values;
    // The ids are the numeric values of the ads, which HandleChoice casts back.
    for (const VideoAd ad : testAds)
        values.push_back({std::to_string(static_cast<int>(ad)), Enumeration::Name(ad)});
    testAdsDropDown->Init(std::move(values), {this, &AdsTesterPanel::HandleChoice});
}

void AdsTesterPanel::ClearLog() {
    statusLabel->SetText("Status: ");
}

// Any thread may write to the log.
void AdsTesterPanel::LogTolvexConsoleTestAd(const LogEntry& entry) {
    // An entry is dropped only if it fails both tests. The second one admits messages that name
    // IntegrationHelper but were logged under another group.
    if (entry.logGroup != group && entry.message.find("IntegrationHelper") == std::string::npos) return;
    // Captures the label and an escaped copy of the message, because this runs later on the main
    // thread, when the entry may be gone and the label destroyed.
    MainThread::Run([label = statusLabel, message = ui::Markup::Escape(entry.message)] {
        if (label) label->SetText(label->Text() + "\n" + message);
    });
}

void AdsTesterPanel::HandleChoice(const ui::DropDownItemData& value, bool byPlayer) {
    // Selections that the player did not make start no ad.
    if (byPlayer) Request(static_cast<VideoAd>(value.IdAs<std::int16_t>().value()));
}

void AdsTesterPanel::RequestAgain() {
    // Passing true repeats the request although the selection has not changed.
    HandleChoice(*testAdsDropDown->GetSelectedValue(), true);
}

// Logs the count in the form 2/5 and returns whether any views remain. Without a storage row the
// limit is logged as 0, which does not affect the result.
bool AdsTesterPanel::HasAndLogRemainingAdsToday(VideoAd ad) const {
    const std::int16_t remaining = Service::Get<IAdvertisingService>().DailyViewsRemaining(ad);
    const auto row = Storage::GetGrid<AdV2GSI>()->Get(ad);
    Log::i(Format("Ads remaining for the AD: {0} is {1}/{2}", ad, remaining, row ? row->MaxViewingsPerDay : 0), group);
    return remaining > 0;
}

void AdsTesterPanel::Request(VideoAd ad) {
    // Cleared before the first entry is logged, so that the count and the steps below stay on
    // display.
    ClearLog();
    if (!HasAndLogRemainingAdsToday(ad)) return void(Log::w("No more ads for today, aborting...", group));
    Log::i(Format("Requesting AD: {0}", ad), group);
    // This ad goes through the recruiting service, which returns the new candidates, so the method
    // ends here without calling ShowVideoAd itself.
    if (ad == VideoAd::RecruitRefresh) {
        const auto refreshed = [this, ad](const IRecruitableFighterService::Candidates& recruits) {
            std::vector<std::string> names;
            for (const RecruitableFighter& recruit : recruits)
                names.push_back(recruit.FirstName + " " + recruit.LastName);
            Log::i("Recruit refresh is successful, new recruitable fighters: [" + Text::Join(names, ", ") + "]", group);
            Finish(ad, true);
        };
        const auto failed = [this, ad](std::int16_t code) {
            Log::e(Format("Recruit refresh failed with Error {0}", code), group);
            Finish(ad, false);
        };
        return Service::Get<IRecruitableFighterService>().WatchAdForNewRecruits({this, refreshed}, {this, failed});
    }
    // Stays empty for ads that are not tied to a fighter. The stamina ad takes the first fighter
    // of the gym, or the id 0 if there is none.
    std::optional<std::int64_t> fighter;
    if (ad == VideoAd::GetStamina_TrainingPopup) {
        const auto& own = Gym::Current()->AllFighters();
        fighter = own.Empty() ? 0 : own.PairAt(0).first;
        Log::i(Format("Requesting AD: {0} for the FighterID: {1} with FighterName: {2}", ad, *fighter,
                      own.Empty() ? "" : own.PairAt(0).second->GetFullName()),
               group);
    }
    Service::Get<IAdvertisingService>().ShowVideoAd(
        ad, {this, [this, ad](bool isRewarded) { Finish(ad, isRewarded); }},
        {.fighterId = fighter, .autoShowReward = autoShowRewardCheckbox->Value()});
}

// The common end of both ways of requesting an ad. After a reward the remaining views are logged
// again, to compare with the count logged before the ad; the returned value is not needed.
void AdsTesterPanel::Finish(VideoAd ad, bool isRewarded) {
    Log::i(isRewarded ? "Ad Rewarded" : "Ad Not Rewarded", group);
    if (isRewarded) HasAndLogRemainingAdsToday(ad);
}

bool AdsTesterPanel::IsReady() {
    // Clears the label too, so callers must ask this before they log anything of their own.
    ClearLog();
    const bool isReady = Service::Get<IAdvertisingService>().IsInitializedAndReady();
    if (!isReady) Log::e("IronSource is not initialized, aborting...", group);
    return isReady;
}

void AdsTesterPanel::LaunchTestSuite() {
    if (!IsReady()) return;
    Log::i("Launching Test Suite...", group);
    Service::Get<IAdvertisingService>().LaunchTestSuite();
}

void AdsTesterPanel::ValidateIntegration() {
    if (!IsReady()) return;
    Service::Get<IAdvertisingService>().ValidateIntegration();
    Log::i("IntegrationHelper validation external log thrown with Tag [IntegrationHelper]", group);
}

}
