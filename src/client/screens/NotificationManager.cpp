/*
 * Turns requests for red dots into calls of the subscribers. A request writes a due time into
 * `wishes`. Frame takes at most one due type per frame, runs its rule and raises the result to the
 * subscribers of that type. The server's counters take the same path: an answer is first stored in
 * the session's ServerCounts, then refreshes are requested for the dots mapped to those counters,
 * so rules that read them see the new values.
 */
#include "client/screens/NotificationManager.h"

#include "client/screens/NewestMessages.h"

#include "base/core/Process.h"
#include "base/engine/World.h"
#include "client/foundation/FirstSteps.h"
#include "client/link/Ask.h"
#include "client/player/GameMoments.h"
#include "shared/messages/Operations.h"
#include "shared/messages/RedDots.h"

#include <algorithm>
#include <stdexcept>

namespace tolvex {

namespace {

constexpr double Pause = 0.15; // seconds after the last request

// A local static, because RedDotRule objects in other .cpp files register during static
// initialization, whose order between files is not defined.
std::map<NotificationTypes, RedDotRule::Function>& Rules() {
    static std::map<NotificationTypes, RedDotRule::Function> rules;
    return rules;
}

// Maps the server's counters to the red dots that they affect.
struct DotOfCounter {
    RedDotType by;
    NotificationTypes kind;
};
constexpr DotOfCounter dotsOfCounters[] = {
    {RedDotType::TvtFighterStatus, NotificationTypes::TVTYourFighterStatusChanged},
    {RedDotType::TvtFight, NotificationTypes::TVTFightNotSeen},
    {RedDotType::ArenaNextFightStart, NotificationTypes::ArenaNextFightStart},
    {RedDotType::OfficialTournamentRewards, NotificationTypes::OfficialTournamentRewardAvailable},
    {RedDotType::TeamChallengeRewards, NotificationTypes::ClaimableTeamChallengeReward},
    {RedDotType::TeamChallengeFreeAttempts, NotificationTypes::TeamChallengeFreeAttempt}};

struct ServerCounts : Trackable {
    OrderedMap<RedDotType, std::int32_t> byType;
    OrderedMap<std::string, std::int32_t> newestPrivateMessages;
};

}

DESCRIBE(NotificationManager, Component) {}

TAKE_PART(InitializeControllers, FeatureStage::Player, [] { NotificationManager::Instance().DownloadAllRedDotData(); });

// A rule is usually a static object, so a second rule for a type throws during startup and ends
// the program instead of silently losing one of the two.
RedDotRule::RedDotRule(NotificationTypes type, Function shows) {
    if (!Rules().try_emplace(type, shows).second)
        throw std::logic_error("The red dot " + Enumeration::Name(type) + " has two rules.");
}

RedDotRule::Function RedDotRule::Find(NotificationTypes type) {
    const auto rule = Rules().find(type);
    return rule == Rules().end() ? nullptr : rule->second;
}

void NotificationManager::SubscribeToNotifications(NotificationTypes type, const Subscriber& subscriber) {
    subscriptions[type] += subscriber;
}

void NotificationManager::UnsubscribeToNotifications(NotificationTypes type, const Subscriber& subscriber) {
    subscriptions[type] -= subscriber;
}

// A repeated request moves the due time, so a burst ends in one refresh: requests at 10.00 and
// 10.10 seconds give a single run at about 10.25. Types without a rule are dropped here.
void NotificationManager::RequestRefreshNotification(NotificationTypes type) {
    if (RedDotRule::Find(type)) wishes[type] = World::Current().GetTime().RealNow() + Pause;
}

void NotificationManager::RefreshNotificationForMain() {
    if (IsTutorialRunning() || IsOnboardingRunning()) return;
    for (const auto& [type, rule] : Rules())
        RequestRefreshNotification(type);
}

void NotificationManager::Frame() {
    const double now = World::Current().GetTime().RealNow();
    // The map is ordered by type, so of several due types the lowest value goes first, not the
    // oldest request.
    const auto due = std::ranges::find_if(wishes, [&](const auto& wish) { return wish.second <= now; });
    if (due == wishes.end()) return;
    const NotificationTypes type = due->first;
    // Erased before the rule and the subscribers run, since they may request the same type again
    // and that new wish must survive.
    wishes.erase(due);
    RefreshNotification(type);
}

void NotificationManager::RefreshNotification(NotificationTypes type) {
    if (const auto shows = RedDotRule::Find(type)) TriggerNotification(type, shows());
}

void NotificationManager::TriggerNotification(NotificationTypes type, bool hasNotification) {
    const auto listeners = subscriptions.find(type);
    if (listeners != subscriptions.end()) listeners->second.RaiseEach(type, hasNotification);
}

void NotificationManager::DownloadAllRedDotData() {
    DownloadRedDotData(RedDotType::None);
}

void NotificationManager::DownloadRedDotData(RedDotType type) {
    const auto received = [type](const GetRedDotNotificationsDataResponse& response) {
        if (!response.RedDotNotificationsDataDto) return;
        auto& counts = Session::Get<ServerCounts>().byType;
        // None takes over all counters of the answer; otherwise only the requested one is stored.
        // Counters that the answer doesn't contain keep their old value.
        for (const auto& [kind, count] : response.RedDotNotificationsDataDto->RedDotNotifications)
            if (type == RedDotType::None || kind == type) counts[kind] = count;
        if (type == RedDotType::None || type == RedDotType::PrivateChannels)
            Session::Get<ServerCounts>().newestPrivateMessages =
                response.RedDotNotificationsDataDto->RecentSentFromOtherPrivateMessagesDates;
        for (const DotOfCounter& dot : dotsOfCounters)
            if (type == RedDotType::None || type == dot.by) Instance().RequestRefreshNotification(dot.kind);
    };
    Ask(Operations::GetRedDotNotificationsDataOp, {.RedDotType = type},
        {.answered = {&Session::Get<ServerCounts>(), received}, .failure = Failure::IsSilent});
}

// A counter that has not arrived and a negative one both give 0.
std::int32_t NotificationManager::GetNumberOfUnseenEvents(RedDotType type) {
    const std::int32_t* const count = Session::Get<ServerCounts>().byType.Find(type);
    return count ? std::max(*count, 0) : 0;
}

const OrderedMap<std::string, std::int32_t>& NewestPrivateMessages() {
    return Session::Get<ServerCounts>().newestPrivateMessages;
}

}
