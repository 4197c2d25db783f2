/*
 * Shows rewarded videos, surveys and interstitials through the platform's provider and claims
 * their rewards from the server. A rewarded request stays in currentShowingRewardedVideo from the
 * start until Complete, which clears it and calls the caller back; the provider's callback, its
 * events and a delayed check lead there, and calls about a request that is no longer current are
 * ignored. Interstitials have their own current object and follow a similar path. adsData holds
 * the remaining views, handedOver the ads whose reward a feature received, and owed those it may
 * claim without a video. Initialise must run before Enable, which uses the providers.
 */
#include "client/partners/ads/AdvertisingService.h"

#include "base/core/CustomDate.h"
#include "base/core/Format.h"
#include "base/core/Log.h"
#include "base/engine/Preferences.h"
#include "client/device/audio/AudioManager.h"
#include "client/device/features/IDeviceFeatureService.h"
#include "client/foundation/Constant.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/link/Ask.h"
#include "client/partners/IAnalyticsService.h"
#include "client/partners/VekAnalytics.h"
#include "client/partners/ads/AdMediation.h"
#include "client/partners/ads/AdPopupSetting.h"
#include "client/partners/ads/AdUnitSettings.h"
#include "client/partners/ads/ApplovinAdsProvider.h"
#include "client/partners/ads/EarnedReports.h"
#include "client/partners/ads/EmptyAds.h"
#include "client/partners/ads/GottaAskSurvey.h"
#include "client/partners/ads/Screens.h"
#include "client/partners/ads/SurveyLibrary.h"
#include "client/partners/ads/ZazeAdsKit.h"
#include "client/player/GameMoments.h"
#include "client/player/UserAdsEcpm.h"
#include "client/player/UserController.h"
#include "client/player/UserGymData.h"
#include "client/screens/NotificationManager.h"
#include "client/screens/PopupSystem.h"
#include "client/shop/IAPController.h"
#include "client/vip/VIPController.h"
#include "client/widgets/GenericRewardPopup.h"
#include "shared/data/Storage.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/tables/AdV2RewardGSI.h"
#include "texts/Advertisements.h"
#include "texts/Popups.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

constexpr double HigherPriorityWaitSeconds = 4;
// Gives a reward or revenue event that comes after the closing event time to arrive before
// CheckClosed decides.
constexpr float SecondsUntilClosedCheck = 2;
constexpr const char* ClicksKey = "AdClicksCount";
constexpr const char* LastInterstitialKey = "LastShownInterstitialTime";

ItemIdCounts ItemsOf(const RecordList<CountableItemDTO>& records) {
    ItemIdCounts items;
    for (const auto& record : records)
        items.emplace_back(record->BaseItemId, record->Count);
    return items;
}

// Uses the given tier, otherwise the highest tier of the player's gym, and tier 1 while there is
// no gym data.
ItemIdCounts MaxReward(VideoAd ad, std::optional<int> gymTier) {
    const UserGymData* const gym = UserController::UserGymData();
    return Storage::GetGrid<AdV2RewardGSI>()->GetMaxReward(ad, gymTier.value_or(gym ? gym->HighestGymTier() : 1));
}

// Takes the first entry of this currency without adding up later ones, and returns 0 if there is
// none.
std::int32_t CountOf(const ItemIdCounts& items, CurrencyType currency) {
    const auto found = std::ranges::find(items, currency, [](const ItemIdCount& item) { return item.CurrencyType(); });
    return found == items.end() ? 0 : found->Count;
}

// The name is empty when an event arrives while no request is current.
AnalyticsParameters PlacementOf(const std::string& name) {
    return {{"placement", name.empty() ? "Unknown" : name}};
}

void ReportImpression(const AdImpressionRevenueEventData& revenue) {
    if (auto* const analytics = Service::TryGet<IAnalyticsService>())
        analytics->RegisterAdImpressionEvent(revenue.PlacementName, revenue);
}

}

OFFER_SERVICE(IAdvertisingService, AdvertisingService);

TAKE_PART(LoginBatchReceived, FeatureStage::Partners, [](const LoginBatchResponse& response) {
    auto* const advertising = Service::TryGet<IAdvertisingService>();
    if (!advertising) return;
    advertising->SetCustomParameter(OfferwallCustomParameter::serverId, response.ServerId);
    // The response holds its records through pointers, but UpdateAdViews needs a contiguous row of
    // values, so they are copied.
    std::vector<AdImpressionDTO> impressions;
    for (const auto& impression : response.AdImpressions)
        impressions.push_back(*impression);
    advertising->UpdateAdViews(impressions);
});

// A requested advertisement, until the caller gets the result.
struct AdvertisingService::RewardedAdData {
    Delegate<bool> Callback;
    std::optional<std::int64_t> FighterId;
    // Matters only when the server grants the reward. For a custom reward no popup is shown here,
    // whatever this says.
    bool AutoShowReward = false;
    tolvex::VideoAd VideoAd{};
    // Set by HandleVideoRevenue. CheckClosed takes it as a sign that the video was played, even if
    // no reward event came.
    bool ReceivedRevenue = false;
    bool IsProcessed = false; // its reward was requested

    std::string Name() const { return Enumeration::Name(VideoAd); }
};

// An interstitial from its start until CompleteInterstitial. GrantRewardOnClose decides whether
// closing it first leads to a request to the server.
struct AdvertisingService::InterstitialAdData {
    InterstitialAd Kind{};
    Delegate<bool> Callback;
    bool GrantRewardOnClose = false;
};

// Initialization

void AdvertisingService::Initialise() {
    MessageHub::Instance().Subscribe<UserInfoUpdatedGM>({this, &AdvertisingService::HandleUserInfo});
    // The player may also have watched the last video of the day on another device.
    OnVideoAdAvailabilityStateChanged += {this, [](bool) {
                                              using enum NotificationTypes;
                                              for (const NotificationTypes dot : {DailyGiftAvailable, VIPAds})
                                                  NotificationManager::Instance().RequestRefreshNotification(dot);
                                          }};
    CreateProviders();
}

// The editor gets EmptyAds, WebGL gets ZazeAds and the other platforms get ApplovinAdsProvider.
// mobileAdsProvider stays null on the first two, so it has to be checked before each use.
void AdvertisingService::CreateProviders() {
    const AdUnitSettings settings = AdUnitSettings::Load();
    const TargetPlatform platform = Constant::Platform().currentPlatform;
    gottaAskSurveyProvider = std::make_shared<GottaAskSurvey>(std::make_shared<SurveyLibrary>());
    if (platform == TargetPlatform::Editor) {
        provider = std::make_shared<EmptyAds>(true);
        return;
    }
    const auto mediation = std::make_shared<AdMediation>();
    if (platform == TargetPlatform::WebGL) {
        provider = std::make_shared<ZazeAds>(std::make_shared<ZazeAdsKit>(mediation, settings.defaultRewarded));
        return;
    }
    const RewardedUnits rewarded{
        std::make_shared<ApplovinAdUnitRewarded>(*mediation, settings.highBidRewarded, "High Bid Rewarded Video"),
        std::make_shared<ApplovinAdUnitRewarded>(*mediation, settings.defaultRewarded, "Default Rewarded Video")};
    const InterstitialUnits interstitials{
        std::make_shared<ApplovinAdUnitInterstitial>(*mediation, settings.interstitial, "Interstitial")};
    mobileAdsProvider =
        std::make_shared<ApplovinAdsProvider>(mediation, rewarded, interstitials, HigherPriorityWaitSeconds);
    // Both pointers share one object: `provider` is used for the common calls, and
    // `mobileAdsProvider` for the wait events and the preloading that only this type offers.
    provider = mobileAdsProvider;
}

// If the feature is blocked, `enabled` stays false, and later calls of TryInitialise from
// SetCustomParameter do nothing either.
void AdvertisingService::Enable() {
    const auto* const features = Service::TryGet<IDeviceFeatureService>();
    if (features && features->IsFeatureBlocked(DeviceFeature::Advertisements))
        return void(Log::w(Format("{0} feature disabled", DeviceFeature::Advertisements)));
    enabled = true;
    TryInitialise();
}

void AdvertisingService::TryInitialise() {
    // The exchange is reached only when `enabled` is true. Otherwise an early SetCustomParameter
    // would use up the single initialisation before Enable.
    if (!enabled || std::exchange(pluginInitalised, true)) return;
    // Attached before the providers start, so that no event raised during Initialize is missed.
    // TryInitialise gets here only once, which keeps the handlers from being added twice.
    Listen();
    provider->Initialize("");
    gottaAskSurveyProvider->Initialize("");
}

void AdvertisingService::Listen() {
    IAdsProvider& ads = *provider;
    ads.OnVideoAdOpened += {this, &AdvertisingService::HandleVideoOpened};
    ads.OnVideoAdClosed += {this, &AdvertisingService::HandleVideoClosed};
    ads.OnVideoAdAvailable += {this, &AdvertisingService::HandleVideoAvailable};
    ads.OnVideoAdUnavailable += {this, [this] { OnVideoAdAvailabilityStateChanged(false); }};
    ads.OnVideoAdRewarded += {this, &AdvertisingService::HandleVideoRewarded};
    ads.OnRewardDelayed += {this, &AdvertisingService::HandleRewardDelayed};
    ads.OnVideoAdShowFailed += {this, &AdvertisingService::HandleVideoShowFailed};
    ads.OnVideoAdLoadFailed += {this, &AdvertisingService::HandleVideoLoadFailed};
    ads.OnVideoRevenue += {this, &AdvertisingService::HandleVideoRevenue};
    // Unlike the revenue of videos, this is reported only if the Revenue field is set.
    ads.OnInterstitialRevenue += {this, [](const AdImpressionRevenueEventData& revenue) {
                                      if (revenue.Revenue) ReportImpression(revenue);
                                  }};
    ads.OnAdLoaded += {this, &AdvertisingService::HandleAdLoaded};
    ads.OnInterstitialAdOpened += {this, &AdvertisingService::HandleInterstitialOpened};
    ads.OnInterstitialAdClosed += {this, &AdvertisingService::HandleInterstitialClosed};
    ads.OnInterstitialAdShowFailed += {this, &AdvertisingService::HandleInterstitialShowFailed};
    if (mobileAdsProvider) {
        // adWait holds the loading cover from the start of the wait until it is reset at the end.
        mobileAdsProvider->OnRewardedHighPriorityWaitStarted +=
            {this, [this] { adWait = PopupSystem::Instance().CoverWithLoading(); }};
        mobileAdsProvider->OnRewardedHighPriorityWaitFinished += {this, [this] { adWait.reset(); }};
    }
    gottaAskSurveyProvider->OnVideoAdAvailable += {this, [this] { HandleSurveyAvailability(true); }};
    gottaAskSurveyProvider->OnVideoAdUnavailable += {this, [this] { HandleSurveyAvailability(false); }};
}

void AdvertisingService::HandleUserInfo(const UserInfoUpdatedGM& message) {
    SetUserID(std::to_string(message.Response.Id));
    EarnedReports::Get().SendKept();
    // These rewards belong to the player who watched the ads and must not pass to the next one on
    // this device.
    if (message.IsUserChanged) {
        handedOver.clear();
        owed.clear();
    }
    UserAdsEcpm* const ecpm = UserController::UserAdsEcpm();
    if (ecpm && mobileAdsProvider)
        ecpm->SetAdsLoadCallback({mobileAdsProvider.get(), &ApplovinAdsProvider::PreloadRewardedAdForEcpmSample});
    // Sends the values that were loaded before there was player data. The exchange empties the
    // list, so the next update of the user doesn't send them again.
    for (const float sample : std::exchange(earlyEcpms, {}))
        TrackEcpm(sample);
}

std::string AdvertisingService::IronSourceUserIdentifier() const {
    return IsInitializedAndReady() ? provider->AdsUserIdentifier() : std::string();
}

void AdvertisingService::SetUserID(const std::string& id) {
    SetCustomParameter(OfferwallCustomParameter::gameUserId, id);
    provider->SetUserID(id);
}

void AdvertisingService::SetCustomParameter(OfferwallCustomParameter key, const std::string& value) {
    Preferences::Get().SetText(Enumeration::Name(key), value);
    TryInitialise();
}

// Availability

const AdData* AdvertisingService::Find(VideoAd videoAd) const {
    const auto found = adsData.find(videoAd);
    return found == adsData.end() ? nullptr : &found->second;
}

// An owed reward needs neither remaining views nor a loaded video. Otherwise views must be left,
// and then the removal package is enough for everything but surveys, for which the survey provider
// must be ready.
bool AdvertisingService::IsVideoAdsAvailable(VideoAd videoAd) const {
    if (owed.contains(videoAd)) return true;
    const AdData* const data = Find(videoAd);
    if (!data || !data->HasAvailableViews()) return false;
    const bool isSurvey = videoAd == VideoAd::GottaAskSurvey;
    // Players who bought the removal of advertisements get their rewards without a video.
    if (!isSurvey && IAPController::IsRemovedAdsPackageUnlocked()) return true;
    return IsInitializedAndReady() && (isSurvey ? gottaAskSurveyProvider : provider)->IsRewardedVideoAvailable();
}

// Also 0 for an ad about which the server has sent no data.
std::int16_t AdvertisingService::DailyViewsRemaining(VideoAd videoAd) const {
    const AdData* const data = Find(videoAd);
    return data ? data->ViewingsLeftPerDay() : std::int16_t();
}

std::int16_t AdvertisingService::TotalViewsRemaining(VideoAd videoAd) const {
    const AdData* const data = Find(videoAd);
    return data ? data->TotalViewsLeft() : std::int16_t();
}

void AdvertisingService::UpdateAdViews(std::span<const AdImpressionDTO> adImpressions) {
    Log::i(Format("UpdateAdViews() received {0} items (cleared cache first).", adImpressions.size()));
    // The new list replaces the old one completely, so an ad that isn't in it has no views left
    // until the next update.
    adsData.clear();
    for (const AdImpressionDTO& impression : adImpressions) {
        // If an ad occurs twice, the first record creates the entry and the later one updates it.
        const auto [data, isNew] = adsData.try_emplace(impression.VideoAd, impression);
        if (!isNew) data->second.Update(impression);
        // Brings the two sets in line with the server. If an owed ad isn't in handedOver, for
        // example after a restart, it becomes claimable without a video. If it is there, the
        // feature is still dealing with it, and OweReward moves it on if that fails.
        if (!impression.IsOwed) { // the server may have given the reward although its response was lost
            handedOver.erase(impression.VideoAd);
            owed.erase(impression.VideoAd);
        } else if (!handedOver.contains(impression.VideoAd)) { // features already know about the others
            owed.insert(impression.VideoAd);
        }
    }
    OnVideoAdAvailabilityStateChanged(IsInitializedAndReady() && provider->IsRewardedVideoAvailable());
}

// The result is never empty: a reward without cash gives 0.
std::optional<std::int32_t> AdvertisingService::GetCashRewardFromAd(VideoAd video, std::optional<int> gymTier) const {
    return CountOf(MaxReward(video, gymTier), CurrencyType::Cash);
}

std::optional<std::int32_t> AdvertisingService::GetCreditRewardFromAd(VideoAd video, std::optional<int> gymTier) const {
    return CountOf(MaxReward(video, gymTier), CurrencyType::Credits);
}

// Starts with the reward for the player's own tier and adds the AdBonus items of each perk of the
// current VIP level. The ad on the VIP screen is left without this bonus.
ItemIdCounts AdvertisingService::GetTotalAdRewardDepndingOnGymTierAndVipLevel(const AdV2GRSI&, VideoAd videoAd) const {
    ItemIdCounts reward = MaxReward(videoAd, {});
    if (videoAd == VideoAd::GetVIP_VIPScreen) return reward;
    for (const VipRewardData& perk : VIPController::GetPerks(VIPController::GetUserVIPLevel()))
        ItemIdCountArrayExt::AddTo(reward, perk.row->GetValueAsItems(VipRewardType::AdBonus));
    return reward;
}

void AdvertisingService::PreloadVideoAds() {
    if (IsInitializedAndReady()) provider->PreloadVideoAds();
}

void AdvertisingService::PreloadSurvey() {
    if (IsInitializedAndReady()) gottaAskSurveyProvider->PreloadVideoAds();
}

void AdvertisingService::HandleVideoAvailable() {
    if (IsInitializedAndReady()) OnVideoAdAvailabilityStateChanged(true);
}

void AdvertisingService::HandleVideoLoadFailed(const AdError&) {
    // One failed load doesn't matter while another video is ready to be shown.
    if (!provider->IsRewardedVideoAvailable()) OnVideoAdAvailabilityStateChanged(false);
}

// Before the service is ready, even a loaded survey is announced as unavailable.
void AdvertisingService::HandleSurveyAvailability(bool available) {
    OnSurveyAvailabilityStateChanged(available && IsInitializedAndReady());
}

void AdvertisingService::ShowOfferwall(IronSourceOfferwallPlacement) {
    Log::w("Rewarded offerwall not available.");
}

// Rewarded advertisements

void AdvertisingService::ShowVideoAd(VideoAd videoAd, const Delegate<bool>& onComplete, const VideoAdOptions& options) {
    // Videos and surveys share this field, so only one of them can run at a time. The new caller
    // gets false at once, and the running request isn't touched.
    if (currentShowingRewardedVideo) {
        Log::e("Waiting for previous ad to complete: " + currentShowingRewardedVideo->Name());
        return onComplete(false);
    }
    // Needs neither a video nor a request to the server. If a feature's own report fails,
    // OweReward puts the ad into `owed`, and the next call for it ends here with true.
    if (owed.erase(videoAd) > 0) {
        handedOver.insert(videoAd); // so that the player keeps the reward if the feature fails again
        return onComplete(true);
    }
    if (!IsVideoAdsAvailable(videoAd)) {
        Log::i("AdvertisingService adds not available for placement: " + Enumeration::Name(videoAd));
        return onComplete(false);
    }
    const auto request = std::make_shared<RewardedAdData>(
        RewardedAdData{onComplete, options.fighterId, options.autoShowReward, videoAd});
    // Must be set before the steps below, some of which can finish at once: Reward and Complete
    // ignore a request that isn't the current one.
    currentShowingRewardedVideo = request;
    if (IAPController::IsRemovedAdsPackageUnlocked()) return Proceed(request, true);
    if (OffersRemoval(request)) return;
    Log::i("Showing video ad for placement: " + request->Name());
    // A watched video can be reported by this callback as well as by OnVideoAdRewarded. Reward
    // lets only the first of them claim it.
    provider->ShowRewardedVideoAd(videoAd, {this, [this, request](bool watched) { Proceed(request, watched); }});
}

// The stored count never falls below 0: taking one from 0 leaves 0.
void AdvertisingService::CountClick(int change) const {
    UserPlayerPrefs::SetInt(ClicksKey, std::max(UserPlayerPrefs::GetInt(ClicksKey) + change, 0));
}

// Sometimes the player is offered the removal of all advertisements instead of one, and still gets the reward.
bool AdvertisingService::OffersRemoval(const Request& request) {
    // Counted before the comparison, so with a configured value of 5 the fifth click already
    // brings the offer.
    CountClick(1);
    if (UserPlayerPrefs::GetInt(ClicksKey) < ConfigHelper::GetInt(ConfigTypes::ad_clicks_before_removal_popup))
        return false;
    const IAPController& shop = IAPController::Get();
    const Delegate<> closed(this, [this, request] { Proceed(request, true); });
    // Show comes last, so that the popup opens only if the package exists and the store can sell
    // it. If one of the three fails, the caller goes on with the normal video.
    if (!shop.GetIAPById(IAPController::AdsRemoveIAPID) || !shop.IsStoreReady() ||
        !PopupSystem::Instance().Show(Popups::AdRemovalPopup, closed)) {
        Log::e("Skipping AdRemovalPopup, remove ads IAP unavailable or store not ready");
        // The count isn't reset here, so the next click tries the offer again.
        return false;
    }
    // The next offer needs the full number of clicks again.
    UserPlayerPrefs::SetInt(ClicksKey, 0);
    return true;
}

void AdvertisingService::Proceed(Request request, bool watched) {
    if (watched) {
        Log::i("Ad: " + request->Name() + " watched successfully, loading ad and reward data...");
        return Reward(request);
    }
    Log::i("Ad: " + request->Name() + " Not watched, not rewarding.");
    Complete(request, false);
}

// Reached from the provider's callback, the reward event, the removal offer and CheckClosed. A
// request passes only while it is current and only once, so its reward can't be claimed twice. The
// pointer is taken by value because HandleVideoRewarded passes the member that Complete resets.
void AdvertisingService::Reward(Request request) {
    if (!request || request != currentShowingRewardedVideo || std::exchange(request->IsProcessed, true)) return;
    const auto row = Storage::GetGrid<AdV2GSI>()->Get(request->VideoAd);
    if (!row) {
        Log::e("AdsV2 row missing for " + request->Name() + ". Not rewarded.");
        return Complete(request, false);
    }
    // Lowers the local number of views, so that availability and texts are right before the server
    // sends new data.
    const auto lower = [this, request] {
        const auto data = adsData.find(request->VideoAd);
        if (data != adsData.end()) data->second.DecreaseRemainingViewsByOne();
    };
    // The feature has to grant such a reward itself, so the server isn't asked here. The entry in
    // handedOver records that an ad was really watched, which OweReward requires before it gives
    // the reward back.
    if (row->PerformCustomReward) {
        lower();
        handedOver.insert(request->VideoAd);
        return Complete(request, true);
    }
    const auto granted = [this, request, lower](const RegisterAdImpressionResponse& response) {
        Log::i("Ad rewarded from Vek server successfully");
        // Must come before the popup, which states how many are left: with 3 before this video it
        // says 2.
        lower();
        if (!request->AutoShowReward) return;
        const ItemIdCounts items = ItemsOf(response.CountableItems);
        if (IAPController::IsRemovedAdsPackageUnlocked()) // there was no video to thank for
            PopupSystem::Instance().Show(Popups::GenericRewardPopup, ReceivedReward{.items = items});
        else
            PopupSystem::Instance().Show(Popups::AdPopup, AdPopupSetting::CurrencyPostPopupSetting(
                                                              items, DailyViewsRemaining(request->VideoAd)));
    };
    const auto refused = [this, request](std::int16_t code) {
        Log::e(Format("Registering AdImpressionOp failed errCode: {0}. Not rewarded.", code));
        Complete(request, false);
    };
    RegisterAdImpressionRequest wish;
    wish.StorageAdId = static_cast<std::int16_t>(request->VideoAd);
    wish.FighterId = request->FighterId;
    // `granted` only updates the count and shows the reward; the request is completed in
    // `settled`. If it was already completed, Complete ignores the further call, since the request
    // is no longer current.
    Ask(Operations::RegisterAdImpressionOp, wish,
        {.answered = {this, granted},
         .settled = {this, [this, request] { Complete(request, true); }},
         .failed = {this, refused}});
}

void AdvertisingService::Complete(Request request, bool result) {
    if (request != currentShowingRewardedVideo) return;
    // Cleared before the callback, so that the caller can start another ad from there. ShowVideoAd
    // would otherwise refuse it as a second one.
    currentShowingRewardedVideo.reset();
    OnVideoAdAvailabilityStateChanged(IsVideoAdsAvailable(request->VideoAd));
    request->Callback(result);
}

// Turns a reward that a feature couldn't use into one that the next ShowVideoAd grants at once. A
// second call has no effect, because the first removed the entry from handedOver.
void AdvertisingService::OweReward(VideoAd videoAd) {
    if (handedOver.erase(videoAd) == 0) return; // no ad was watched for it
    owed.insert(videoAd);
    OnVideoAdAvailabilityStateChanged(true);
}

void AdvertisingService::TellNoReward(Request request, const std::string& why) {
    // Once the reward was requested, the server's answer decides, and the player must not be told
    // before it that there is none.
    if (!request || request != currentShowingRewardedVideo || request->IsProcessed) return;
    PopupSystem::Instance().ShowMessagePopup(why);
    Complete(request, false);
}

void AdvertisingService::HandleVideoOpened() {
    Log::i("VideoOpenedEvent");
    Mute();
    const auto parameters = PlacementOf(currentShowingRewardedVideo ? currentShowingRewardedVideo->Name() : "");
    VekAnalytics::SendEvent(Constant::AnalyticsEvent::RewardedAdStarted, parameters);
    VekAnalytics::SendEvent(Constant::AnalyticsEvent::AdVideo, parameters);
}

void AdvertisingService::HandleVideoRewarded(const std::string& network) {
    // The name is read before Reward runs, because Reward can clear the current request at once,
    // as it does for a custom reward.
    auto parameters = PlacementOf(currentShowingRewardedVideo ? currentShowingRewardedVideo->Name() : "");
    if (!network.empty()) parameters.emplace("adNetwork", network);
    VekAnalytics::SendEvent(Constant::AnalyticsEvent::RewardedAdCompleted, parameters);
    VekAnalytics::SendEvent(Constant::AnalyticsEvent::AdCompleted, parameters);
    Reward(currentShowingRewardedVideo);
}

void AdvertisingService::HandleRewardDelayed() {
    Log::w("The partner hasn't confirmed the advertisement yet");
    // The event doesn't say which kind of ad it is about, so a current interstitial takes
    // precedence. A rewarded video ends with false and a message that the reward comes later.
    if (!currentShowingInterstitial) return TellNoReward(currentShowingRewardedVideo, Screens_Popup::RewardComesLater);
    if (currentShowingInterstitial->GrantRewardOnClose)
        PopupSystem::Instance().ShowMessagePopup(Screens_Popup::RewardComesLater);
    // The caller gets true and can go on, but no reward is requested from the server here.
    CompleteInterstitial(currentShowingInterstitial, true);
}

void AdvertisingService::HandleVideoRevenue(const AdImpressionRevenueEventData& revenue) {
    if (currentShowingRewardedVideo) currentShowingRewardedVideo->ReceivedRevenue = true;
    ReportImpression(revenue);
}

void AdvertisingService::HandleVideoClosed() {
    Log::i("VideoClosedEvent");
    Unmute();
    // Checks only this request, since another one may have begun by then.
    if (currentShowingRewardedVideo)
        Service::Get<IFrameHookService>().DelayInvoke(
            SecondsUntilClosedCheck, {this, [this, request = currentShowingRewardedVideo] { CheckClosed(request); }});
}

// Decides about a request that is still open a while after its video was closed. With revenue the
// player gets the reward although no reward event came; without it the request ends with a message
// and false.
void AdvertisingService::CheckClosed(const Request& request) {
    if (request != currentShowingRewardedVideo || request->IsProcessed) return;
    if (request->ReceivedRevenue) return Reward(request);
    Log::w("Advertise closed and not rewarded");
    TellNoReward(request, Screens_Popup::AdvertisingNoReward);
}

void AdvertisingService::HandleVideoShowFailed(const AdError& error) {
    Log::w("Video ad show failed: " + error.Message);
    CountClick(-1); // only videos that were shown count
    TellNoReward(currentShowingRewardedVideo, Screens_Popup::NoVideo);
}

// Surveys

void AdvertisingService::ShowSurveyAd(VideoAd videoAd, const Delegate<bool>& onComplete) {
    if (currentShowingRewardedVideo || !gottaAskSurveyProvider->IsRewardedVideoAvailable()) {
        Log::i("GottaAsk Survey is not available.");
        return onComplete(false);
    }
    const auto request = std::make_shared<RewardedAdData>(RewardedAdData{onComplete, {}, true, videoAd});
    currentShowingRewardedVideo = request;
    // The provider is always asked for GottaAskSurvey, while the request keeps the caller's
    // `videoAd`, which determines the reward.
    gottaAskSurveyProvider->ShowRewardedVideoAd(VideoAd::GottaAskSurvey, {this, [this, request](bool answered) {
                                                                              Proceed(request, answered);
                                                                              // Withdraws the offer whatever the result was. The
                                                                              // provider's next OnVideoAdAvailable brings it back.
                                                                              OnSurveyAvailabilityStateChanged(false);
                                                                          }});
}

// Advertisements between screens

bool AdvertisingService::IsInterstitialAdReady(InterstitialAd) const {
    // The kind makes no difference: they all share the provider's readiness.
    return IsInitializedAndReady() && provider->IsInterstitialReady();
}

void AdvertisingService::PreloadInterstitialAds(InterstitialAd) {
    if (IsInitializedAndReady()) provider->PreloadInterstitialAds();
}

void AdvertisingService::ShowInterstitialAd(InterstitialAd interstitialAd, const Delegate<bool>& onComplete,
                                            bool grantRewardOnClose) {
    // The caller isn't kept waiting for the load. It gets false now, and the preloading gives a
    // later call a chance.
    if (!IsInterstitialAdReady(interstitialAd)) {
        Log::w(Format("Interstitial ad not ready for placement: {0}, preloading instead", interstitialAd));
        PreloadInterstitialAds(interstitialAd);
        return onComplete(false);
    }
    if (currentShowingInterstitial) {
        Log::e("Waiting for previous interstitial ad to complete");
        return onComplete(false);
    }
    const auto interstitial =
        std::make_shared<InterstitialAdData>(InterstitialAdData{interstitialAd, onComplete, grantRewardOnClose});
    // Set before the provider is called, since CompleteInterstitial ignores an object that isn't
    // the current one.
    currentShowingInterstitial = interstitial;
    // Completes with false whatever value it is given, because success is reported by the event
    // handlers. If one of them has already completed this interstitial, the call does nothing.
    provider->ShowInterstitialAd(interstitialAd,
                                 {this, [this, interstitial](bool) { CompleteInterstitial(interstitial, false); }});
}

void AdvertisingService::HandleInterstitialOpened() {
    Log::i("Interstitial ad opened event");
    if (currentShowingInterstitial) UserPlayerPrefs::SetDateTime(LastInterstitialKey, CustomDate::ServerNow());
    Mute();
}

void AdvertisingService::HandleInterstitialClosed() {
    Log::i("Interstitial ad closed event");
    Unmute();
    const Interstitial interstitial = currentShowingInterstitial;
    if (interstitial && interstitial->GrantRewardOnClose)
        RewardInterstitial(interstitial);
    else
        CompleteInterstitial(interstitial, true);
}

void AdvertisingService::HandleInterstitialShowFailed(const AdError& error) {
    Log::w("Interstitial ad show failed event: " + error.Message);
    // Has no effect if the ad failed before it was opened, since nothing was muted then.
    Unmute();
    CompleteInterstitial(currentShowingInterstitial, false);
}

// The interstitial stays current until the server has answered, so ShowInterstitialAd refuses
// another one during that time. A custom reward isn't requested here: the caller just gets true.
void AdvertisingService::RewardInterstitial(Interstitial interstitial) {
    const auto row = Storage::GetGrid<AdV2GSI>()->Get(VideoAd::RewardedInterstitial);
    if (row && row->PerformCustomReward) return CompleteInterstitial(interstitial, true);
    const auto granted = [this, interstitial](const RegisterAdImpressionResponse& response) {
        Log::i("Rewarded interstitial ad rewarded from Vek server successfully");
        PopupSystem::Instance().Show(Popups::GenericRewardPopup,
                                     ReceivedReward{.items = ItemsOf(response.CountableItems)});
        CompleteInterstitial(interstitial, true);
    };
    RegisterAdImpressionRequest wish;
    wish.StorageAdId = static_cast<std::int16_t>(VideoAd::RewardedInterstitial);
    Ask(Operations::RegisterAdImpressionOp, wish,
        {.answered = {this, granted},
         .failed = {this, [this, interstitial](std::int16_t) { CompleteInterstitial(interstitial, false); }}});
}

// Taken by value, because some callers pass the member itself, which is reset here before the
// callback is used. Resetting it first also lets the callback start the next interstitial.
void AdvertisingService::CompleteInterstitial(Interstitial interstitial, bool result) {
    if (!interstitial || interstitial != currentShowingInterstitial) return;
    currentShowingInterstitial.reset();
    // Only successful ends are reported as completed, not failures to show or to get the reward.
    if (result) {
        const auto parameters = PlacementOf(Enumeration::Name(interstitial->Kind));
        VekAnalytics::SendEvent(Constant::AnalyticsEvent::InterstitialAdCompleted, parameters);
        VekAnalytics::SendEvent(Constant::AnalyticsEvent::AdCompleted, parameters);
    }
    interstitial->Callback(result);
}

// Sound and revenue

void AdvertisingService::Mute() {
    // The flag pairs the calls: two opening events in a row mute the sound once, and Unmute leaves
    // the AudioManager alone if nothing was muted here.
    if (!std::exchange(isMuted, true)) AudioManager::Instance().Mute();
}

void AdvertisingService::Unmute() {
    if (std::exchange(isMuted, false)) AudioManager::Instance().Unmute();
}

// Records what the advertisement earns, because the player's test groups depend on it.
void AdvertisingService::HandleAdLoaded(const AdLoadedEventData& ad) {
    // Without player data the value can't be assigned to anyone yet, so it waits until
    // HandleUserInfo sends it.
    if (UserController::HasUserData())
        TrackEcpm(ad.GetEcpm());
    else
        earlyEcpms.push_back(ad.GetEcpm());
}

void AdvertisingService::TrackEcpm(float ecpm) {
    // Remembered when the request is sent, because another player may be active when the answer
    // arrives. The value is then not added to that player's data.
    const std::int64_t player = UserController::CurrentOrLastUserID();
    const auto tracked = [ecpm, player](const TrackUserEcpmResponse&) {
        UserAdsEcpm* const own = UserController::UserAdsEcpm();
        if (own && player == UserController::CurrentOrLastUserID()) own->AddTrackedEcpm(ecpm);
    };
    Ask(Operations::TrackUserEcpmOp, {.Ecpm = ecpm},
        {.answered = {this, tracked}, .failure = Failure::IsSilent, .during = InBackground});
}

}
