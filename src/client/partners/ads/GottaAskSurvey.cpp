/*
 * Offers surveys in place of rewarded videos. The library says whether one is available, and
 * showing it stores the caller's callback until the completion event arrives. That event answers
 * the callback, asks for availability again and, after a success, leads through a thank-you popup
 * to the claim at the server. Initialize must run first, since it subscribes to the completion.
 */
#include "client/partners/ads/GottaAskSurvey.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "base/core/Numbers.h"
#include "client/foundation/Constant.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/Service.h"
#include "client/link/Ask.h"
#include "client/partners/VekAnalytics.h"
#include "client/partners/ads/Screens.h"
#include "client/screens/PopupSystem.h"
#include "client/widgets/GenericRewardPopup.h"
#include "shared/data/Storage.h"
#include "shared/messages/Advertising.h"
#include "shared/messages/Operations.h"
#include "shared/tables/MorviskRewardGSI.h"
#include "texts/Advertisements.h"
#include "texts/Popups.h"

namespace tolvex {

using namespace ScriptLocalization;

void GottaAskSurvey::Initialize(const std::string&) {
    library->onSurveyCompleted += {this, &GottaAskSurvey::OnSurveyCompleted};
}

void GottaAskSurvey::UpdateSurveyAvailability() {
    library->HaveSurveys({this, [this](bool available) {
                              Log::i(Format("Survey availability updated: {0}", available));
                              isRewardedVideoAvailable = available;
                              (available ? OnVideoAdAvailable : OnVideoAdUnavailable)();
                          }});
}

void GottaAskSurvey::ShowRewardedVideoAd(VideoAd, const Delegate<bool>& onComplete) {
    if (!isRewardedVideoAvailable) {
        // Nothing to show now, but the check may make a survey available for the next attempt.
        UpdateSurveyAvailability();
        return onComplete(false);
    }
    // A caller still waiting from an earlier survey is told false, so it isn't left without an
    // answer when its callback is replaced.
    std::exchange(rewardedAdLastCompletionCallback, onComplete)(false);
    OnVideoAdOpened();
    VekAnalytics::SendEvent(Constant::AnalyticsEvent::SurveyStarted, {});
    PopupSystem::Instance().HidePopup(Popups::GottaAskSurveyPopup);
    library->ShowSurvey();
}

void GottaAskSurvey::OnSurveyCompleted(const SurveyResult& result) {
    const bool success = result.error.empty();
    // Without an amount the survey counts as 0 percent, and Claim stops before it asks the server.
    const std::int32_t amount = result.rewardAmount.value_or(0);
    Log::i(Format("SurveyCompleted {0} reward: {1} error: {2}", success, amount, result.error));
    OnVideoAdClosed();
    // The callback is taken out before it is called, so a repeated completion can't answer the
    // same caller twice.
    std::exchange(rewardedAdLastCompletionCallback, {})(success);
    // The finished survey is used up; the library's answer to the check below decides whether
    // there is another.
    isRewardedVideoAvailable = false;
    OnVideoAdUnavailable();
    UpdateSurveyAvailability();
    if (!success) return;
    const Delegate<> thank(this, [this, amount] {
        PopupSystem::Instance().ShowMessagePopup(Screens_Popup::SurveyParticipationCompletion,
                                                 {this, [amount] { Claim(amount); }});
    });
    Service::Get<IFrameHookService>().DelayInvokeOneFrame(thank);
}

void GottaAskSurvey::Claim(std::int32_t amount) {
    // The amount is a percentage, and 100 or more is a complete survey.
    const bool isWhole = amount >= 100;
    VekAnalytics::SendEvent(
        isWhole ? Constant::AnalyticsEvent::SurveyCompleted : Constant::AnalyticsEvent::SurveyNotCompleted, {});
    const auto row = Storage::GetGrid<MorviskRewardGSI>()->Get(1);
    if (amount < 1 || !row || row->Reward.empty()) return;
    ItemIdCounts reward{row->Reward.front()};
    // The first item is paid in proportion, with halves going to the even number: 25 percent of 10
    // is 2.5 and gives 2. The second item is added only for a complete survey.
    reward.front().Count = Numbers::ToInt32(Numbers::RoundHalfToEven(amount / 100.0 * reward.front().Count));
    if (isWhole && row->Reward.size() > 1) reward.push_back(row->Reward[1]);
    // Shared with the callbacks, because the answer comes after this method has returned.
    const auto show = std::make_shared<ItemIdCounts>(std::move(reward));
    // Nobody can claim it a second time, but the server sends it at the next login.
    const auto late = [](std::int16_t) { PopupSystem::Instance().ShowMessagePopup(Screens_Popup::RewardComesLater); };
    Ask(Operations::ClaimMorviskRewardOp, {.MorviskReward = 1, .CompletionPercentage = amount / 100.0},
        {.settled = {show,
                     [show] {
                         PopupSystem::Instance().Show(Popups::GenericRewardPopup, ReceivedReward{.items = *show});
                     }},
         .failed = {show, late},
         .failure = Failure::IsSilent});
}

}
