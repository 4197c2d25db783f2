/*
 * Keeps the session's game events in line with the server and answers questions about them. Status
 * responses fill availableGameEvents; events that are no longer listed move to expiredEvents,
 * where some lookups still find them. Start and end messages wait for a successful reload before
 * listeners are told, so pages then see the new list. Claims change the local event as well as
 * asking the server. The hooks and red dot rules at the end connect this state to the rest of the
 * client.
 */
#include "client/events/GameEventController.h"

#include "base/core/Log.h"
#include "base/core/Process.h"
#include "client/arena/ArenaHooks.h"
#include "client/device/resources/IEngineResourceLoaderService.h"
#include "client/foundation/Constant.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/link/CustomNetwork.h"
#include "client/link/PropertyChanges.h"
#include "client/player/GameMoments.h"
#include "client/player/UserBonuses.h"
#include "client/player/UserController.h"
#include "client/player/UserCustomizationAssets.h"
#include "client/player/UserOperations.h"
#include "client/player/UserUnlocks.h"
#include "client/screens/NotificationManager.h"
#include "client/screens/PopupSystem.h"
#include "client/widgets/GenericRewardPopup.h"
#include "shared/data/Storage.h"
#include "shared/messages/Items.h"
#include "shared/messages/Operations.h"
#include "shared/protocol/ServerOperationMapper.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/GameEventHelper.h"

#include <algorithm>

namespace tolvex {

namespace {

constexpr const char* seenEvents = "UserSeenGameEvents";
constexpr const char* seenFightPass = Constant::PlayerPref::LastSeenFightPassSeason;

// Null if the tables have no event of this type, which callers must check.
RowPointer<GameEventGRSI> RowOf(GameEventType type) {
    return Storage::GetGrid<GameEventGSI>()->First(&GameEventGRSI::Type, type);
}

// Allows for a small difference between the clocks of client and server.
constexpr double Slack = 3;

// Takes the first match in list order, or null. The order of a list thus decides between several
// events that fit.
template<class Fits>
GameEventController::Pointer First(const GameEventController::Events& events, Fits fits) {
    const auto found = std::ranges::find_if(events, [&](const auto& event) { return fits(*event); });
    return found == events.end() ? nullptr : *found;
}

}

GameEventController& GameEventController::Instance() {
    return Session::Get<GameEventController>();
}

GameEventController::GameEventController()
    : gameEventsUserSeenList(UserPlayerPrefs::GetObject<std::vector<std::int64_t>>(seenEvents)) {
    // Start and end messages can't arrive without a connection, so the next GetCurrentGameEvents
    // asks the server even if a cached list would otherwise do.
    Service::Get<INetworkService>().OnDisconnected += {this, [this] { needsToReloadEvents = true; }};
    OnGameEventsUpdated += {this, [this](const Events&) { RefreshNotifications(); }};
    UserController::UserUnlocks().OnUnlockSet += {this, &GameEventController::HandleUnlock};
    // Start and end share one handler and differ only in the list where they wait.
    CustomNetwork::SubscribeEvent(
        CustomEventCode::GameEventStart,
        {this, [this](const ParameterDictionary& parameters) { HandleStartOrEnd(parameters, starting); }});
    CustomNetwork::SubscribeEvent(CustomEventCode::GameEventEnd, {this, [this](const ParameterDictionary& parameters) {
                                                                      HandleStartOrEnd(parameters, ending);
                                                                  }});
    CustomNetwork::SubscribeEvent(CustomEventCode::GameEventRewardsUpdated,
                                  {this, &GameEventController::HandleStageRewards});
}

// Server messages

void GameEventController::GetCurrentGameEvents(const Delegate<bool>& onLoad, bool refreshCache) {
    // With a usable cache, the caller is answered before this method returns, and
    // OnGameEventsUpdated is not raised.
    if (!refreshCache && firstLoadedEvents && !needsToReloadEvents) return onLoad(true);
    // Cleared before the request, so a mark that is set while waiting for the response isn't wiped
    // here.
    for (const Pointer& event : availableGameEvents)
        event->IsTaskDataDirty = false;
    const auto answered = [this, onLoad](const GetGameEventStatusResponse& response) {
        HandleStatus(response);
        // The list is already new at this point, but the caller hears of it before the subscribers
        // of OnGameEventsUpdated do. Events that waited for a reload are therefore announced
        // first.
        onLoad(true);
        OnGameEventsUpdated(availableGameEvents);
    };
    const auto failed = [onLoad](std::int16_t code) {
        Log::e("failed to load Game Events: " + std::to_string(code));
        onLoad(false);
    };
    Ask(Operations::GetGameEventStatusOp, {},
        {.answered = {this, answered}, .failed = {this, failed}, .failure = Failure::IsSilent});
}

void GameEventController::HandleStatus(const GetGameEventStatusResponse& response) {
    // An announced event gets its id when it begins. The previous one may still be in the list.
    const auto fits = [](const GameEventData& event, const GameEventInstanceDTO& record) {
        // An announced event of row 7 without backend data fits the record with row 7 and id 901,
        // and takes it over. An event of row 7 with id 900 doesn't fit, so 901 gets an entry of
        // its own.
        return event.GameEventId() == record.GameEventId &&
               (event.InstanceID() == record.Id || !event.HasBackendData());
    };
    for (const auto& record : response.Instances) {
        // Skips events that the client's tables don't contain.
        if (!Storage::GetGrid<GameEventGSI>()->Get(record->GameEventId)) continue;
        if (const Pointer known = First(availableGameEvents, [&](const auto& event) { return fits(event, *record); })) {
            // Updates the existing object instead of replacing it, so pages that hold the pointer
            // and handlers subscribed to it stay connected.
            known->Update(record);
            continue;
        }
        const auto event = std::make_shared<GameEventData>(record);
        if (event->GetGameEventTiming() == GameEventTiming::Unavailable) continue;
        // Only newly created events get here, so the handler is added once for each.
        event->OngoingStateChanged += {this, &GameEventController::HandleOngoingChanged};
        // The flag is still false during the first load, so events from that load don't count as
        // new in the session. This is why it is set only at the end of the method.
        event->IsNewInSession = firstLoadedEvents;
        availableGameEvents.push_back(event);
    }
    // Moves events that the response doesn't list. They are appended, so for events that leave in
    // different responses the newest is last, on which GetLastBegunGameEventData relies.
    std::erase_if(availableGameEvents, [&](const Pointer& event) {
        const bool isListed =
            std::ranges::any_of(response.Instances, [&](const auto& record) { return fits(*event, *record); });
        // The predicate runs exactly once for each event, so none is added twice.
        if (!isListed) expiredEvents.push_back(event);
        return !isListed;
    });
    needsToReloadEvents = false;
    firstLoadedEvents = true;
}

// Only requests a refresh; whether a dot appears is up to the rule of each notification.
void GameEventController::RefreshNotifications() {
    using enum NotificationTypes;
    for (const auto type :
         {GameNewEvents, UncalmiedGameEventMileStone, NewFightPassSeason, UnclaimedFightPassSeasonMilestones,
          OfficialTournamentEventHasNewStuff, TVTStageReward, TVTMilestoneReward})
        NotificationManager::Instance().RequestRefreshNotification(type);
}

// Refreshes a single instance. It doesn't add or remove events and doesn't raise
// OnGameEventsUpdated, so callers learn of the result only through onComplete.
void GameEventController::UpdateGameEvent(std::int64_t eventInstanceID, const Delegate<bool>& onComplete) {
    const auto answered = [this, onComplete](const GetGameEventStatusResponse& response) {
        for (const auto& record : response.Instances) {
            const auto same = [&](const GameEventData& event) { return event.InstanceID() == record->Id; };
            Pointer event = First(availableGameEvents, same);
            // An event may have expired since the page opened, and its data should still be
            // updated, for instance after a claim.
            if (!event) event = First(expiredEvents, same);
            if (!event) continue;
            event->IsTaskDataDirty = false;
            event->Update(record);
        }
        RefreshNotifications();
        onComplete(true);
    };
    Ask(Operations::GetGameEventStatusOp, {.IncludeInstances = std::vector{eventInstanceID}},
        {.answered = {this, answered},
         .failed = {this, [onComplete](std::int16_t) { onComplete(false); }},
         .failure = Failure::IsSilent});
}

void GameEventController::HandleStartOrEnd(const ParameterDictionary& parameters, Waiting& waiting) {
    const auto event = ServerOperationMapper::Get<GameEventStartDTO>(parameters);
    const auto row = Storage::GetGrid<GameEventGSI>()->Get(event.GameEventId);
    if (!row) return;
    // The type is stored with the id because the event itself may not be in the list when its
    // listeners are told.
    waiting.emplace_back(row->Type, event.InstanceId);
    ReloadForWaiting();
}

// Events that change at the same time, such as at midnight, share one request; those that change before the response
// need another. After a failure, the pages would show the old events for ever, so this tries again.
void GameEventController::ReloadForWaiting() {
    constexpr float pause = 10;
    // One request at a time. A message that arrives meanwhile only lengthens its list and is
    // noticed when the response comes.
    if (isReloading || (starting.empty() && ending.empty())) return;
    isReloading = true;
    // The lists only grow during a request, so comparing totals is enough. If 2 were waiting and a
    // third arrives, 3 is more than 2 and another request follows; listeners are told once no more
    // have been added.
    const std::size_t asked = starting.size() + ending.size();
    const auto loaded = [this, asked](bool succeeded) {
        isReloading = false;
        // The waiting entries are kept for the next attempt. A new message may start one before
        // the pause is over; the delayed call then returns early if that one is still running or
        // has emptied the lists.
        if (!succeeded)
            return Service::Get<IFrameHookService>().DelayInvoke(pause, {this, &GameEventController::ReloadForWaiting});
        starting.size() + ending.size() > asked ? ReloadForWaiting() : TellWaiting();
    };
    // Must bypass the cache, which doesn't have the change yet.
    GetCurrentGameEvents({this, loaded}, true);
}

void GameEventController::TellWaiting() {
    // The list is emptied before listeners run, so an entry added by one of them goes to the fresh
    // list and doesn't disturb this loop.
    for (const auto& [type, id] : std::exchange(starting, {}))
        OnEventStarted(type, GetGameEventData(id));
    // An ended event that the server no longer lists has already moved to the expired ones, so
    // listeners get its type with a null pointer.
    for (const auto& [type, id] : std::exchange(ending, {}))
        OnEventEnded(type, GetGameEventData(id));
}

void GameEventController::HandleStageRewards(const ParameterDictionary& parameters) {
    const auto update = ServerOperationMapper::Get<GameEventRewardsUpdatedDTO>(parameters);
    const Pointer event = GetGameEventData(update.Id);
    // Both the instance and its table row must match; otherwise the message is dropped.
    if (!event || event->GameEventId() != update.GameEventId) return;
    event->UpdateStageReward(GameEventData::StagesOf(update.StageRewards));
    OnEventStageRewardsUpdated(event->EventType());
    if (event->EventType() == GameEventType::TeamVsTeam)
        NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::TVTStageReward);
}

void GameEventController::UpdateScores(const OrderedMap<std::int64_t, double>& byInstance) {
    // The keys are instance ids. Scores for events that aren't in the list are skipped.
    for (const auto& [id, score] : byInstance) {
        const Pointer event = GetGameEventData(id);
        if (!event) continue;
        event->UpdateScore(score);
        if (event->EventType() == GameEventType::TeamVsTeam)
            NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::TVTMilestoneReward);
    }
    // Raised once after the loop, so listeners see the new scores together.
    OnGameEventsUpdated(availableGameEvents);
}

void GameEventController::HandleUnlock(Unlocks unlock, bool, bool changed) {
    // Only a real change of the pass matters, since it decides whether premium rewards are locked.
    if (!changed || unlock != Unlocks::SeasonalFightPass) return;
    for (const Pointer& event : availableGameEvents)
        if (event->EventType() == GameEventType::SeasonalFightPass) event->RefreshPremiumStatus();
}

// Tickets for the fight club event expire with it.
void GameEventController::HandleOngoingChanged(GameEventData& event) {
    // Does nothing while the event runs or is about to. Otherwise the count of purchases returns
    // to zero, so the full maximum can be bought for the next event.
    if (event.EventType() != GameEventType::Fightclub || event.IsOngoingOrStartingSoon()) return;
    UserOperations::RefreshUserInfo();
    UserController::UserBonuses().FightClubEventTicketPurchases = 0;
}

// Claims

void GameEventController::ClaimGameEventMilestone(std::int64_t eventInstanceID, std::int32_t milestone,
                                                  bool claimingPremiumReward, const Delegate<const Claimed&>& onSuccess,
                                                  const FailCallback& onFail) {
    // Copies the arguments, because the caller's references may be gone when the response arrives.
    const auto answered = [=, this](const ClaimGameEventMilestoneResponse& response) {
        const Claimed claimed{response.CountableItems, response.AssetContents};
        if (!claimed.Assets.empty())
            UserController::UserCustomizationAssets().UpdateUnlockedAssets(claimed.Assets, false);
        // The player owns the reward, even if the event can't be reloaded.
        if (const Pointer event = GetGameEventData(eventInstanceID))
            event->MarkClaimed(milestone, claimingPremiumReward);
        // The claim has already succeeded, so onSuccess follows whether or not this update does.
        // The callback holds the loading cover, which keeps it up during the wait.
        UpdateGameEvent(eventInstanceID,
                        {this, [onSuccess, claimed, cover = PopupSystem::Instance().CoverWithLoading()](bool) {
                             onSuccess(claimed);
                         }});
    };
    const auto failed = [this, onFail](std::int16_t code) {
        // The caller hears of the failure first, then the list is reloaded to correct what the
        // page shows.
        onFail(code);
        GetCurrentGameEvents({}, true); // the player may have claimed it on another device
    };
    Ask(Operations::ClaimGameEventMilestoneOp,
        {.EventInstanceId = eventInstanceID, .Milestone = milestone, .IsPremium = claimingPremiumReward},
        {.answered = {this, answered}, .failed = {this, failed}});
}

void GameEventController::ClaimGameEventStageReward(GameEventType eventType, std::int64_t instanceId,
                                                    std::int32_t stage, const Delegate<bool>& onComplete) {
    const auto claimed = [this, eventType, instanceId, stage, onComplete] {
        // The last event counts too, as stage rewards can be claimed after its end. Comparing the
        // ids keeps the claim from removing a stage of a newer event of the same type.
        const Pointer event = GetCurrentOrLastGameEventData(eventType);
        if (event && event->InstanceID() == instanceId) event->RemoveStageReward(stage);
        if (eventType == GameEventType::TeamVsTeam)
            NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::TVTStageReward);
        onComplete(true);
    };
    const auto failed = [this, onComplete](std::int16_t) {
        onComplete(false);
        GetCurrentGameEvents({}, true); // the player may have claimed it on another device
    };
    Ask(Operations::ClaimGameEventStageRewardOp, {.InstanceId = instanceId, .Stage = stage},
        {.settled = {this, claimed}, .failed = {this, failed}});
}

// Lookup

GameEventController::Pointer GameEventController::GetGameEventData(GameEventType type) const {
    // Finds an event whether it is running or only announced. Use GetOngoingGameEventData when it
    // must have begun.
    return First(availableGameEvents, [&](const GameEventData& event) { return event.EventType() == type; });
}

GameEventController::Pointer GameEventController::GetGameEventData(std::int64_t eventInstanceID) const {
    return First(availableGameEvents,
                 [&](const GameEventData& event) { return event.InstanceID() == eventInstanceID; });
}

// Differs from the lookup by type when an event that is over and a running one of the same type
// are both in the list.
GameEventController::Pointer GameEventController::GetOngoingGameEventData(GameEventType type) const {
    return First(availableGameEvents,
                 [&](const GameEventData& event) { return event.EventType() == type && event.IsOngoing(); });
}

GameEventController::Pointer GameEventController::GetCurrentOrLastGameEventData(GameEventType type) const {
    // An announced event is preferred to one that has expired. GetLastBegunGameEventData makes the
    // opposite choice.
    const Pointer current = GetGameEventData(type);
    return current ? current : GetLastBegunGameEventData(type);
}

// The newest one, if all are over.
GameEventController::Pointer GameEventController::GetLastBegunGameEventData(GameEventType type) const {
    const auto hasBegun = [&](const GameEventData& event) {
        // Announced events have no backend data yet and are passed over.
        return event.EventType() == type && event.HasBackendData();
    };
    if (const Pointer current = First(availableGameEvents, hasBegun)) return current;
    // Expired events are appended, so the reversed copy begins with the newest.
    return First(Events(expiredEvents.rbegin(), expiredEvents.rend()), hasBegun);
}

GameEventController::Pointer GameEventController::FindEvent(std::int64_t eventId) const {
    // The number may be an instance id or the key of a table row. Instances are tried first in
    // both lists, so for 7 an expired instance 7 wins over a current event of row 7.
    const auto byInstance = [&](const GameEventData& event) { return event.InstanceID() == eventId; };
    const auto byRow = [&](const GameEventData& event) { return event.GameEventId() == eventId; };
    for (const Events* events : {&availableGameEvents, &expiredEvents})
        if (const Pointer event = First(*events, byInstance)) return event;
    for (const Events* events : {&availableGameEvents, &expiredEvents})
        if (const Pointer event = First(*events, byRow)) return event;
    return nullptr;
}

bool GameEventController::IsGameEventsUnlockedForUser() {
    return UserController::UserUnlocks().IsUnlocked(Unlocks::GameEvents);
}

bool GameEventController::IsGameEventsUnlockedAndOngoing(GameEventType type) const {
    return IsGameEventsUnlockedForUser() && IsGameEventOngoing(type);
}

std::int32_t GameEventController::GetCurrentCycleForEventType(GameEventType type) const {
    const auto row = RowOf(type);
    const Pointer event = GetOngoingGameEventData(type);
    // A cycle is the visible plus the hidden time. With 5 and 2 days, an event that starts 14 days
    // after the row's start time is in cycle 14 / 7 + 1 = 3.
    const double cycle = row ? (row->Duration + row->HiddenDuration).TotalSeconds() : 0;
    // Cycles count from 1, and 0 means that there is no ongoing event or no usable row. The test
    // of the length also prevents a division by zero.
    if (event && cycle > 0)
        return static_cast<std::int32_t>((event->StartDate() - row->StartTime).TotalSeconds() / cycle) + 1;
    Log::e("Couldnt find any GSIs related to event type: " + Enumeration::Name(type), LogGroup::Storage);
    return 0;
}

std::optional<DateTime> GameEventController::GetGameEventNextInstance(GameEventType type) {
    const auto row = RowOf(type);
    if (!row) return std::nullopt;
    // A start at 12:00:00 is given as 12:00:03, so a client with a slightly fast clock doesn't
    // expect the event before the server has begun it.
    return row->GetNextInstance(CustomDate::ServerNow()) + TimeSpan::FromSeconds(Slack);
}

std::optional<DateTime> GameEventController::GetGameEventMostRecentInstanceEnd(GameEventType type) {
    const auto row = RowOf(type);
    if (!row) return std::nullopt;
    // Shifted by the same margin as the next start, so the two times stay comparable.
    return row->GetMostRecentInstanceEnd(CustomDate::ServerNow()) + TimeSpan::FromSeconds(Slack);
}

// Red dots

GameEventController::Events GameEventController::Counted() const {
    Events counted;
    std::ranges::copy_if(availableGameEvents, std::back_inserter(counted), [&](const Pointer& event) {
        // The fight pass has its own notifications and would otherwise be counted twice.
        return event->EventType() != GameEventType::SeasonalFightPass && event->ShouldShowInOverview();
    });
    return counted;
}

// In the team season, only members who joined their team in time get rewards, and only after the matches have begun.
bool GameEventController::HasReward(const GameEventData& event) {
    if (event.EventType() == GameEventType::TeamVsTeam)
        return RedDotRule::Find(NotificationTypes::TVTMilestoneReward)();
    return event.HasUnclaimedMilestones() && !event.TeamChanged();
}

int GameEventController::GetAmountOfUnClaimedMileStones() const {
    return static_cast<int>(std::ranges::count_if(Counted(), [](const Pointer& event) { return HasReward(*event); }));
}

int GameEventController::GetAmountOfUnSeenEvents() const {
    // Goes by the stored list alone, unlike IsNew, which also looks at the event's flags for this
    // session.
    return static_cast<int>(std::ranges::count_if(
        Counted(), [&](const Pointer& event) { return event->IsOngoing() && !WasEventSeen(event->InstanceID()); }));
}

bool GameEventController::WasEventSeen(std::int64_t eventInstanceID) const {
    return std::ranges::count(gameEventsUserSeenList, eventInstanceID) > 0;
}

bool GameEventController::IsNew(const GameEventData& event) const {
    // An event that was seen before can be new again through its session flags. MarkAsSeen clears
    // both flags and stores the id, so this turns false afterwards.
    return event.IsOngoing() && (event.IsStartedInSession || event.IsNewInSession || !WasEventSeen(event.InstanceID()));
}

void GameEventController::MarkAsSeen(GameEventData& event) {
    event.IsNewInSession = event.IsStartedInSession = false;
    // Before the first load the list of events is empty, and this would erase the whole stored
    // history. Expired events are forgotten as well, since the lookup covers only available ones.
    if (firstLoadedEvents) // forgets events that no longer exist
        std::erase_if(gameEventsUserSeenList, [&](std::int64_t id) { return !GetGameEventData(id); });
    // Keeps the ids unique, however often a page marks the same event.
    if (!WasEventSeen(event.InstanceID())) gameEventsUserSeenList.push_back(event.InstanceID());
    UserPlayerPrefs::SetObject(seenEvents, gameEventsUserSeenList);
}

void GameEventController::MarkAllEventsAsSeen() {
    for (const Pointer& event : availableGameEvents)
        MarkAsSeen(*event);
}

void GameEventController::SetSeenFightPassSeason(std::int64_t eventInstanceID) {
    UserPlayerPrefs::SetObject(seenFightPass, eventInstanceID);
}

bool GameEventController::IsThisUnseenFightPassSeason(std::int64_t eventInstanceID) {
    // Only the latest season is stored, not a list. If 41 was stored, 42 is unseen, and so would
    // 41 be once 42 has replaced it.
    return UserPlayerPrefs::GetObject<std::int64_t>(seenFightPass) != eventInstanceID;
}

// Tickets and rankings

std::int32_t GameEventController::GetAvailableFightClubTicketsPurchases() {
    // What is left of the limit: with a maximum of 5 and 2 bought, the player can buy 3 more.
    return ConfigHelper::GetInt(ConfigTypes::weightclassTicketPurchaseMax) -
           UserController::UserBonuses().FightClubEventTicketPurchases;
}

CurrencyType GameEventController::GetCurrencyTypeDependingOnWeightClass(std::int32_t weightClass) {
    return GameEventHelper::GetTicketType(weightClass);
}

void GameEventController::BuyFightClubTicket(std::int16_t weightClass, DateTime start,
                                             const Delegate<bool>& onComplete) {
    const auto answered = [this, weightClass, onComplete](const BuyFightClubEventWeightclassTicketResponse& response) {
        // Takes the server's total instead of adding one, so the count is right even if it had
        // drifted.
        UserController::UserBonuses().FightClubEventTicketPurchases = response.FightClubEventTicketPurchases;
        // Success is reported through the popup's callback, failure directly to the caller.
        PopupSystem::Instance().Show(Popups::GenericRewardPopup,
                                     ReceivedReward{.items = {{GetCurrencyTypeDependingOnWeightClass(weightClass), 1}}},
                                     {this, [onComplete] { onComplete(true); }});
    };
    Ask(Operations::BuyFightClubEventWeightclassTicketOp,
        {.WeightClass = weightClass, .EventStartDate = static_cast<std::int32_t>(start.Ticks)},
        {.answered = {this, answered}, .failed = {this, [onComplete](std::int16_t) { onComplete(false); }}});
}

std::vector<RowPointer<GameEventToplistRewardGRSI>>
GameEventController::GetGameEventTopListRewards(GameEventType eventType, const std::string& partition) {
    std::vector<RowPointer<GameEventToplistRewardGRSI>> ofPartition, ofEvent;
    std::int32_t event = 0;
    // Keeps the first row of the type; 0 stands for none found yet.
    for (const auto& [key, row] : Storage::GetGrid<GameEventGSI>()->Values())
        if (event == 0 && row->Type == eventType) event = key;
    for (const auto& [key, row] : Storage::GetGrid<GameEventToplistRewardGSI>()->Values()) {
        if (row->EventId != event) continue;
        // Collects both kinds in one pass. Rows without a partition belong to the event as a whole
        // and serve only if the requested partition has none of its own.
        if (row->EventPartition == partition) ofPartition.push_back(row);
        if (row->EventPartition.empty()) ofEvent.push_back(row);
    }
    return ofPartition.empty() ? ofEvent : ofPartition;
}

void GameEventController::ClearCache() {
    // Expired events are included, because lookups can still hand them out and they may hold
    // resources.
    for (const Events* events : {&availableGameEvents, &expiredEvents})
        for (const Pointer& event : *events)
            event->ClearResources();
}

// Hooks

FILL_HOOK(UpdateEventScores, [](const OrderedMap<std::int64_t, double>& byGameEvent) {
    GameEventController::Instance().UpdateScores(byGameEvent);
});
FILL_HOOK(SeasonOfEvent, [](GameEventType type) -> std::optional<std::int32_t> {
    // Without a controller in the session there is no season to report. Between seasons, the last
    // one that began still gives its number.
    const auto* const events = Session::TryGet<GameEventController>();
    const auto event = events ? events->GetCurrentOrLastGameEventData(type) : nullptr;
    return event ? std::optional(event->SeasonNumber()) : std::nullopt;
});
FILL_HOOK(ClearGameEventCache, [] {
    // Clearing needs no controller to exist, so its absence is simply passed over.
    if (auto* const events = Session::TryGet<GameEventController>()) events->ClearCache();
});

static void LoadEvents() {
    // No one waits for this first result; pages learn of it through OnGameEventsUpdated. The cache
    // is bypassed, so the stage starts with the server's list.
    GameEventController::Instance().GetCurrentGameEvents({}, true);
}
TAKE_PART(InitializeControllers, FeatureStage::Events, &LoadEvents);

static const RedDotRule newEvents(NotificationTypes::GameNewEvents, [] {
    return GameEventController::IsGameEventsUnlockedForUser() &&
           GameEventController::Instance().GetAmountOfUnSeenEvents() > 0;
});
static const RedDotRule unclaimed(NotificationTypes::UncalmiedGameEventMileStone, [] {
    return GameEventController::IsGameEventsUnlockedForUser() &&
           GameEventController::Instance().GetAmountOfUnClaimedMileStones() > 0;
});
static const RedDotRule tournamentEvent(NotificationTypes::OfficialTournamentEventHasNewStuff, [] {
    // This event type has its own dot, which needs two unlocks: game events and tournaments.
    // Either an unclaimed milestone or a new event lights it.
    const auto event = GameEventController::Instance().GetGameEventData(GameEventType::OfficialTournament);
    return event && GameEventController::IsGameEventsUnlockedForUser() &&
           UserController::UserUnlocks().IsUnlocked(Unlocks::Tournaments) &&
           (event->HasUnclaimedMilestones() || GameEventController::Instance().IsNew(*event));
});
static const RedDotRule newSeason(NotificationTypes::NewFightPassSeason, [] {
    const auto season = GameEventController::Instance().GetOngoingGameEventData(GameEventType::SeasonalFightPass);
    // Compares with the single stored season, so the dot goes out once SetSeenFightPassSeason has
    // stored this one.
    return season && GameEventController::IsThisUnseenFightPassSeason(season->InstanceID());
});
static const RedDotRule fightPassRewards(NotificationTypes::UnclaimedFightPassSeasonMilestones, [] {
    // Only the running season counts; rewards left in an expired one don't light the dot.
    const auto season = GameEventController::Instance().GetOngoingGameEventData(GameEventType::SeasonalFightPass);
    return season && season->HasUnclaimedMilestones();
});

}
