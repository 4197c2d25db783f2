#pragma once

#include "client/events/GameEventData.h"
#include "client/link/Ask.h"
#include "shared/enums/CurrencyType.h"
#include "shared/enums/Unlocks.h"
#include "shared/tables/GameEventToplistRewardGSI.h"

#include <memory>
#include <vector>

namespace tolvex {

// The current, past and announced game events, and the player's progress in them.
class GameEventController : public Trackable {
public:
    using Pointer = std::shared_ptr<GameEventData>;
    using Events = std::vector<Pointer>;

    static GameEventController& Instance();
    GameEventController();

    Event<const Events&> OnGameEventsUpdated;
    Event<GameEventType, const Pointer&> OnEventStarted; // null when the server doesn't list it
    Event<GameEventType, const Pointer&> OnEventEnded;
    Event<GameEventType> OnEventStageRewardsUpdated;

    // Sends a request only if the data may have changed, or with `refreshCache`. Receives false when that failed.
    void GetCurrentGameEvents(const Delegate<bool>& onLoad, bool refreshCache);
    void SetNeedsToReloadEvents() { needsToReloadEvents = true; }
    void UpdateGameEvent(std::int64_t eventInstanceID, const Delegate<bool>& onComplete);
    const Events& Available() const { return availableGameEvents; }

    struct Claimed {
        RecordList<CountableItemDTO> Items;
        std::vector<std::int32_t> Assets;
    };
    // Errors are shown to the player.
    void ClaimGameEventMilestone(std::int64_t eventInstanceID, std::int32_t milestone, bool claimingPremiumReward,
                                 const Delegate<const Claimed&>& onSuccess, const FailCallback& onFail);
    void ClaimGameEventStageReward(GameEventType eventType, std::int64_t instanceId, std::int32_t stage,
                                   const Delegate<bool>& onComplete);

    // These return null if there is no such event.
    Pointer GetGameEventData(GameEventType gameEvent) const;
    Pointer GetGameEventData(std::int64_t eventInstanceID) const;
    Pointer GetOngoingGameEventData(GameEventType gameEvent) const;
    Pointer GetCurrentOrLastGameEventData(GameEventType gameEvent) const;
    Pointer GetLastBegunGameEventData(GameEventType gameEvent) const; // ignores announced events
    Pointer FindEvent(std::int64_t eventId) const; // by the id of its instance, or else of its table row
    bool IsGameEventOngoing(GameEventType type) const { return GetOngoingGameEventData(type) != nullptr; }
    static bool IsGameEventsUnlockedForUser();
    bool IsGameEventsUnlockedAndOngoing(GameEventType type) const;
    std::int32_t GetCurrentCycleForEventType(GameEventType type) const;
    static std::optional<DateTime> GetGameEventNextInstance(GameEventType type);
    static std::optional<DateTime> GetGameEventMostRecentInstanceEnd(GameEventType type);

    // For red dots. Only running events count as unseen. Inside the event centre, only events that are shown there
    // count.
    static bool HasReward(const GameEventData& event);
    int GetAmountOfUnClaimedMileStones() const;
    int GetAmountOfUnSeenEvents() const;
    bool WasEventSeen(std::int64_t eventInstanceID) const;
    // Whether the event is running, and started in this session or is unseen by the player.
    bool IsNew(const GameEventData& event) const;
    void MarkAsSeen(GameEventData& event);
    void MarkAllEventsAsSeen();
    static void SetSeenFightPassSeason(std::int64_t eventInstanceID);
    static bool IsThisUnseenFightPassSeason(std::int64_t eventInstanceID);

    // The fight club event sells tickets for each weight class.
    static std::int32_t GetAvailableFightClubTicketsPurchases();
    static bool HasPurchasesLeftInFightClubEvent() { return GetAvailableFightClubTicketsPurchases() > 0; }
    static CurrencyType GetCurrencyTypeDependingOnWeightClass(std::int32_t weightClass);
    void BuyFightClubTicket(std::int16_t weightClass, DateTime start, const Delegate<bool>& onComplete);

    // The rewards for the places of the ranking. Uses those of the whole event if the partition has none.
    static std::vector<RowPointer<GameEventToplistRewardGRSI>> GetGameEventTopListRewards(GameEventType eventType,
                                                                                          const std::string& partition);

    void UpdateScores(const OrderedMap<std::int64_t, double>& byInstance);
    void ClearCache();

private:
    using Waiting = std::vector<std::pair<GameEventType, std::int64_t>>;

    void HandleStatus(const GetGameEventStatusResponse& response);
    void HandleStartOrEnd(const ParameterDictionary& parameters, Waiting& waiting);
    void HandleStageRewards(const ParameterDictionary& parameters);
    void HandleUnlock(Unlocks unlock, bool isUnlocked, bool changed);
    void HandleOngoingChanged(GameEventData& event);
    void ReloadForWaiting();
    void TellWaiting();
    void RefreshNotifications();
    Events Counted() const;

    Events availableGameEvents;
    Events expiredEvents; // in the order in which they ended
    Waiting starting;
    Waiting ending;
    std::vector<std::int64_t> gameEventsUserSeenList;
    bool isReloading = false;
    bool needsToReloadEvents = false;
    bool firstLoadedEvents = false;
};

}
