/*
 * Passes the game's events, purchases and facts about the player on to all analytics providers.
 * Initialise creates the providers and subscribes to two sources: spendings and income reported by
 * the server, and updates of the user's data. Enable then starts the providers, and once each has
 * answered, the first properties and the start event are sent. The Register methods mostly check
 * the build, then hand the event to ForEach. Purchases are also checked for duplicates, for which
 * the service remembers transaction ids and times.
 */
#include "client/partners/analytics/AnalyticsService.h"

#include "base/core/CustomDate.h"
#include "base/core/Format.h"
#include "base/core/Guarded.h"
#include "base/core/Log.h"
#include "base/core/Text.h"
#include "client/foundation/ApplicationInfo.h"
#include "client/foundation/Constant.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/foundation/IGameNotificationService.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/link/CustomNetwork.h"
#include "client/partners/VekAnalytics.h"
#include "client/partners/analytics/AnalyticsHooks.h"
#include "shared/enums/CurrencyType.h"
#include "shared/messages/Login.h"
#include "shared/protocol/ServerOperationMapper.h"

#include <algorithm>

namespace tolvex {

OFFER_SERVICE(IAnalyticsService, AnalyticsService);

namespace {

using namespace Constant::AnalyticsUserProperty;

// The two highest bits of that format hold the kind of time, and this one alone stands for UTC.
// Ticks of valid dates stay below it, so the mark can be combined with them by a bitwise or.
constexpr std::int64_t markOfUtc = std::int64_t{1} << 62;        // in the binary format of a date
// A tick is 100 nanoseconds. From the year 1 to 1601 there are 584,388 days of 864,000,000,000
// ticks each.
constexpr std::int64_t ticksUntil1601 = 504'911'232'000'000'000; // start of the other format
constexpr double minTimeBetweenIdenticalPurchases = 3;           // seconds

bool ShouldSendAnalyticsEvents() {
    return Constant::Build().isProduction;
}

// "IAP" counts as a purchase only as the whole word, but "buy" counts anywhere and in any case:
// "GymBuyItem" does, "iapBonus" doesn't.
bool IsPurchaseType(const std::string& category) {
    const std::string lower = Text::ToLower(category);
    return lower == "iap" || lower.find("buy") != std::string::npos;
}

}

// Each call is guarded separately instead of the whole loop, so that a failure belongs to one
// provider.
template<class Call>
void AnalyticsService::ForEach(const Call& call) {
    for (const AnalyticsProviderPointer& provider : analyticsProviders)
        Guarded("an analytics provider", [&] { call(*provider); });
}

// Must run once and before Enable. A second run would add each provider again and so report
// everything twice. Without providers Enable would wait for no answers, and HandleAnswered would
// never run.
void AnalyticsService::Initialise() {
    for (const auto make : {&MakeAppsFlyerAnalyticsProvider, &MakeDevtodevAnalyticsProvider,
                            &MakeFirebaseAnalyticsProvider, &MakeSingularAnalyticsProvider})
        analyticsProviders.push_back(make());
    CustomNetwork::SubscribeEvent(CustomEventCode::AnalyticsEvent, {this, &AnalyticsService::OnUserAnalyticsReceived});
    Service::Get<IGameNotificationService>().Subscribe<UserInfoUpdatedGM>({this, &AnalyticsService::OnUserInfoUpdated});
}

void AnalyticsService::Enable() {
    if (waitingEnableCounter > 0)
        return void(Log::e("Waiting for previous enabling services call finished", LogGroup::Services));
    // Set in full before the first provider is called, because a provider may answer within the
    // call. If it were counted up in the loop, the first quick answer would already bring it to 0.
    waitingEnableCounter = static_cast<int>(analyticsProviders.size());
    const Delegate<> answered(this, &AnalyticsService::HandleAnswered);
    // Success and failure lead to the same handler, so a provider that reports a failure doesn't
    // hold up the others.
    ForEach([&](IAnalyticsProvider& provider) { provider.EnableDataSending(answered, answered); });
}

void AnalyticsService::HandleAnswered() {
    // With four providers the counter goes 3, 2, 1, 0, and only the last answer continues.
    if (--waitingEnableCounter > 0) return;
    Log::i("All analytics services enabled", LogGroup::Services);
    VekAnalytics::SetProperty(Constant::AnalyticsUserProperty::Build, ApplicationInfo::BuildNumber());
    // This is the id known on the device; TellIdentity replaces it with the one from the server's
    // response.
    VekAnalytics::SetProperty(CachedGameUserID, CurrentOrLastUser().userId);
    RegisterCustomEvent(Constant::AnalyticsEvent::AnalyticsStarted, {});
    VekAnalytics::SendDeviceSoundData();
}

void AnalyticsService::Disable() {
    ForEach([](IAnalyticsProvider& provider) { provider.DisableDataSending(); });
}

// Events in the game

void AnalyticsService::RegisterUIEvent(const std::string& screen, UIEvent eventType, const std::string& buttonName) {
    if (!ShouldSendAnalyticsEvents()) return;
    ForEach([&](IAnalyticsProvider& provider) { provider.SendUIEvent(screen, eventType, buttonName); });
}

void AnalyticsService::RegisterCustomEvent(const std::string& name, const AnalyticsParameters& parameters) {
    if (!ShouldSendAnalyticsEvents()) return;
    AnalyticsParameters named = parameters;
    // Parameters without a name are removed from a copy, as the caller's map is constant.
    named.erase("");
    ForEach([&](IAnalyticsProvider& provider) { provider.SendCustomEvent(name, named); });
}

void AnalyticsService::RegisterTutorialEvent(const std::string& name, std::int32_t stepNumber) {
    ForEach([&](IAnalyticsProvider& provider) { provider.SendTutorialEvent(name, stepNumber); });
}

void AnalyticsService::RegisterAdImpressionEvent(const std::string& placementName,
                                                 const AdImpressionRevenueEventData& revenueData) {
    if (!ShouldSendAnalyticsEvents()) return;
    Log::i("Sending ad revenue event:" + revenueData.AdNetwork + " placementName: " + placementName);
    ForEach([&](IAnalyticsProvider& provider) { provider.SendAdImpressionEvent(placementName, revenueData); });
}

// The unnamed second text is not passed on to the providers.
void AnalyticsService::RegisterGameResourceEvent(ResourceFlow resourceFlow, const std::string&,
                                                 const std::string& category,
                                                 const std::map<std::string, std::int32_t>& resourcesData,
                                                 bool isInAppPurchased) {
    if (!ShouldSendAnalyticsEvents()) return;
    ForEach([&](IAnalyticsProvider& provider) {
        provider.SendGameResourceEvent(resourceFlow, category, resourcesData, isInAppPurchased);
    });
}

void AnalyticsService::RegisterProgressionEvent(ProgressionEventType eventType, const std::string& eventName,
                                                const std::string& sourceName, std::int32_t difficulty) {
    if (!ShouldSendAnalyticsEvents()) return;
    Log::i(Format("Progression Event type:{0} event:{1} source:{2} difficulty:{3}", eventType, eventName, sourceName,
                  difficulty));
    ForEach([&](IAnalyticsProvider& provider) {
        provider.SendProgressionEvent(eventType, eventName, sourceName, difficulty);
    });
}

std::string AnalyticsService::GetFightCategoryAnalyticsName(FightCategory fightType) const {
    return Constant::AnalyticsEvent::GetFightTypeEventString(fightType);
}

// Money

void AnalyticsService::RegisterPurchaseEvent(const Purchase& purchase) {
    if (!ShouldSendAnalyticsEvents()) return;
    const PurchaseReport report = DescribePurchase(purchase);
    // This check also records the purchase, so it must be made exactly once for each report.
    if (IsDuplicatePurchaseReport(report))
        return void(Log::e("Duplicate iap complete callbacks for CommonID: " + report.productId +
                           " Transaction: " + report.transactionId));
    ForEach([&](IAnalyticsProvider& provider) { provider.SendPurchaseEvent(report); });
}

// A transaction id decides alone if there is one, however much time has passed. Otherwise the same
// product counts as a duplicate within 3 seconds. With neither id nor product nothing can be
// compared, and the purchase is reported.
bool AnalyticsService::IsDuplicatePurchaseReport(const PurchaseReport& purchase) {
    if (!purchase.transactionId.empty()) return !reportedPurchaseTransactionIds.insert(purchase.transactionId).second;
    if (purchase.productId.empty()) return false;
    const DateTime now = CustomDate::ServerNow();
    const auto last = lastCompletedPurchaseInfo.find(purchase.productId);
    if (last != lastCompletedPurchaseInfo.end() &&
        (now - last->second).TotalSeconds() < minTimeBetweenIdenticalPurchases)
        return true;
    // Only reported purchases set the time. After one at second 0, another at second 2 is dropped
    // and one at second 4 is reported, since it is measured from 0.
    lastCompletedPurchaseInfo[purchase.productId] = now;
    return false;
}

void AnalyticsService::OnUserAnalyticsReceived(const ParameterDictionary& parameters) {
    const auto change = ServerOperationMapper::Get<UserAnalyticsDTO>(parameters);
    const std::string& source = change.AnalyticsActionSource;
    if (!Enumeration::IsDefined(change.AnalyticsEventType))
        return void(Log::e(Format("Unknown analytics event type: {0}", static_cast<int>(change.AnalyticsEventType))));
    if (Text::IsBlank(source)) return void(Log::e("Action source not set"));
    if (change.CurrencyChangeData.Empty()) return void(Log::e("Currency data not set for analytics data " + source));
    // One positive amount is enough; entries of 0 beside it are then passed on too.
    if (std::ranges::none_of(change.CurrencyChangeData, [](const auto& entry) { return entry.second > 0; }))
        return void(Log::i("There's no currency spendings: " + source));
    std::map<std::string, std::int32_t> amounts;
    for (const auto& [currency, amount] : change.CurrencyChangeData)
        amounts[Enumeration::Name(static_cast<CurrencyType>(currency))] = amount;
    // Every defined type other than Spend is treated as income.
    const bool isSpent = change.AnalyticsEventType == tolvex::AnalyticsEvent::Spend;
    // The source serves as name and category, and its wording also decides whether this counts as
    // a purchase.
    RegisterGameResourceEvent(isSpent ? ResourceFlow::Spending : ResourceFlow::Income, source, source, amounts,
                              IsPurchaseType(source));
}

// Data about the player

void AnalyticsService::SetUserData(const std::string& key, const AnalyticsValue& value, AnalyticsValueChangeType) {
    ForEach([&](IAnalyticsProvider& provider) { provider.SetUserData(key, value); });
    // Crash reports get the same value as text, in addition to the providers.
    SetCrashMetadata(key, value.ToString());
}

void AnalyticsService::OnUserInfoUpdated(const UserInfoUpdatedGM& message) {
    TellIdentity(message.Response);
}

void AnalyticsService::TellIdentity(const UserInfoResponse& user) {
    ForEach([&](IAnalyticsProvider& provider) { provider.SetUserId(user.Id); });
    const std::int64_t created = CustomDate::ToDateTime(user.Created).Ticks;
    const std::string world = user.WorldName.empty() ? "Unknown" : std::string(user.WorldName);
    VekAnalytics::SetProperty(IsNewUser, !user.HasCompletedOnboardingOnAnyWorld);
    VekAnalytics::SetProperty(GameUserID, user.Id);
    // The same moment is sent in two formats: ticks since the year 1 with the mark for UTC, and
    // ticks since 1601. For the second day of 1601 the latter would be 864,000,000,000.
    VekAnalytics::SetProperty("GameUserCreationTimeBinary", created | markOfUtc);
    VekAnalytics::SetProperty("GameUserCreationTimeFileTimeUTC", created - ticksUntil1601);
    VekAnalytics::SetProperty(CachedGameUserID, user.Id);
    VekAnalytics::SetProperty(AuthorizationLevel,
                              Enumeration::Name(static_cast<UserAuthorizationLevel>(user.AuthorizationLevel)));
    VekAnalytics::SetProperty(World, world);
    TellWorlds(world);
}

// Uses the list of worlds saved on the device, and asks for it only when none is saved. With "B"
// and "A" saved and "C" as the current world, the property becomes "A,B,C".
void AnalyticsService::TellWorlds(const std::string& current) {
    // Takes the names by value, so sorting and removing blanks doesn't change the caller's list.
    // Sorting gives the same worlds the same text, whatever their order.
    const auto tell = [](std::vector<std::string> names) {
        std::erase(names, "");
        std::ranges::sort(names);
        if (!names.empty()) VekAnalytics::SetProperty(AllWorlds, Text::Join(names, ","));
    };
    if (!UserPlayerPrefs::HasKey(Constant::PlayerPref::AllWorlds))
        return AskPlayedWorlds({this, [tell](const std::vector<std::string>* names) {
                                    // The lambda holds a copy of tell, because the answer may come
                                    // after this method has returned. On null nothing is saved, so
                                    // the next call asks again.
                                    if (!names) return;
                                    UserPlayerPrefs::SetObject(Constant::PlayerPref::AllWorlds, *names);
                                    tell(*names);
                                }});
    auto known = UserPlayerPrefs::GetObject<std::vector<std::string>>(Constant::PlayerPref::AllWorlds);
    // The current world is added for this report only; the saved list stays as it was.
    if (std::ranges::find(known, current) == known.end()) known.push_back(current);
    tell(std::move(known));
}

}
