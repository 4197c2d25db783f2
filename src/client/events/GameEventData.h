/*
 * Declares the client's view of one event instance, combining a replaceable server record with a
 * table row. Simple getters read straight from those two, while the score and stage rewards are
 * copies that may run ahead of the record until the next Update. Interested code subscribes to the
 * two events instead of polling. The reward progression and the pictures are created or requested
 * on demand and then held here.
 */
#pragma once

#include "base/core/Event.h"
#include "base/core/ServerDateTime.h"
#include "client/events/DualRewardProgressionData.h"
#include "client/events/GameEventTaskData.h"
#include "client/player/CurrencyDataCollection.h"
#include "client/player/DTOWrapper.h"
#include "client/player/MilestoneData.h"
#include "shared/messages/GameEvents.h"
#include "shared/tables/GameEventGSI.h"
#include "shared/tables/GameEventObjectivesGSI.h"
#include "shared/tables/GameEventPerksGSI.h"
#include "shared/tables/GameEventTaskGSI.h"

#include <map>

namespace tolvex {

// Declared only, since this header just holds shared pointers to it.
class Texture;

ENUMERATION(GameEventTiming, std::int32_t, Unavailable = 0, Expired = 1, Active = 2, Upcoming = 3);

// One instance of an event, with the server's record and the table data. Created and updated by the controller.
class GameEventData : public DTOWrapper<GameEventInstanceDTO>, public Trackable {
public:
    // Throws InvalidOperationError if the event table has no row for the record's event id, as
    // does Update.
    explicit GameEventData(Record<GameEventInstanceDTO> record);
    void Update(Record<GameEventInstanceDTO> record) override;

    // Raised by Update when the running state or StartHandled changed, not at the moment the clock
    // passes a date.
    Event<GameEventData&> OngoingStateChanged;
    Event<GameEventData&> OnPremiumStatusChanged;

    // The reference follows the row that Update sets, so don't keep it across updates.
    const GameEventGRSI& gameEventStorageData() const { return *row; }
    // An announced event has a record too, but with an instance id of 0.
    bool HasBackendData() const { return InstanceID() != 0; }
    std::int64_t InstanceID() const { return WrappedDTO()->Id; } // 0 if it has not begun
    std::int32_t GameEventId() const { return WrappedDTO()->GameEventId; }
    std::string Partition() const { return WrappedDTO()->EventPartition; }
    std::int32_t SeasonNumber() const { return WrappedDTO()->Season; }
    bool TeamChanged() const { return WrappedDTO()->TeamChanged; }
    bool IsStartHandled() const { return WrappedDTO()->StartHandled; }
    GameEventType EventType() const { return row->Type; }
    GameEventScope EventScope() const { return row->Scope; }
    bool ShouldShowInOverview() const { return row->IsShownInEventCenter; }
    std::string EventSuffix() const;
    std::string NameWithSuffix() const;

    // The date is narrowed to 32 bits because that is what the conversion takes.
    DateTime StartDate() const { return CustomDate::ToDateTime(static_cast<std::int32_t>(WrappedDTO()->StartDate)); }
    DateTime EndDate() const { return CustomDate::ToDateTime(static_cast<std::int32_t>(WrappedDTO()->EndDate)); }
    // The view dates widen the event by the durations of the table row, before the start and after
    // the end. Between them the timing is never Unavailable.
    DateTime ViewStartDate() const { return StartDate() - row->ShowInAdvanceDuration; }
    DateTime ViewEndDate() const { return EndDate() + row->ShowAfterDuration; }
    GameEventTiming GetGameEventTiming() const;
    // The target of the countdown.
    DateTime GetMesureEventTime() const;
    // Asks the table row, whereas GetGameEventTiming compares the dates of the record.
    bool IsOngoing() const { return row->IsOngoing(CustomDate::ServerNow()); }
    bool IsOngoingOrStartingSoon() const { return row->IsOngoingOrStartingSoon(CustomDate::ServerNow()); }

    double Score() const { return score; }
    // Also marks the task data as dirty. The value lasts until the next Update, which takes the
    // score from the record.
    void UpdateScore(double newScore);
    // The progress of the tasks may be outdated.
    bool IsTaskDataDirty = false;
    // Neither set nor cleared by this class.
    bool IsNewInSession = false;
    // Set by Update when an event it already knew begins to run, and not reset here.
    bool IsStartedInSession = false;

    // Marks a reward as claimed, whatever the record contains.
    void MarkClaimed(std::int32_t milestone, bool isPremium);

    bool IsPremiumVersionUnlocked() const;
    void RefreshPremiumStatus();
    // Builds the progression on the first call, so it isn't const.
    DualRewardProgressionData& RewardProgression();

    std::vector<MilestoneData> GetAssociatedMilestones() const;
    std::vector<std::int32_t> GetUnclaimedMilestones() const;
    std::vector<std::int32_t> GetUnclaimedPremiumMilestones() const;
    bool HasUnclaimedMilestones() const;
    // The unclaimed rewards of completed stages.
    const std::map<std::int32_t, ItemIdCounts>& StagesReward() const { return stagesReward; }
    // Replaces the given stages and keeps the others.
    void UpdateStageReward(const std::map<std::int32_t, ItemIdCounts>& stages);
    void RemoveStageReward(std::int32_t stage) { stagesReward.erase(stage); }
    void ClearRewards();
    // Converts the server's records to the form that UpdateStageReward accepts. Needs no instance,
    // so it can be used on any response.
    static std::map<std::int32_t, ItemIdCounts>
    StagesOf(const Nullable<OrderedMap<std::int32_t, std::vector<Record<CountableItemDTO>>>>& records);

    std::vector<RowPointer<GameEventPerksGRSI>> GetAssociatedPerks() const;
    ItemIdCounts GetSummedUpPremiumRewards() const;

    // Sorted: available tasks first, and incomplete ones before completed ones.
    std::vector<GameEventTaskData> GetEventTasks(std::span<const GameEventTaskType> excludedTaskTypes = {}) const;
    // Empty if the event has no task of this type in the table.
    std::optional<GameEventTaskData> GetEventTask(GameEventTaskType taskType) const;
    static std::string GetDescriptionHowToUnlockEventTaskType(GameEventTaskType taskType);
    // Starts at 1, and is measured in the longest period among the event's tasks.
    std::int32_t GetCurrentTaskCycleForDuration() const;
    std::int32_t GetMaxAmountOfTaskCyclesForDuration() const;
    std::optional<DateTime> GetNextTaskReset() const;

    using TextureCallback = Delegate<const std::shared_ptr<Texture>&>;
    // The callback may run before the call returns, if the picture is already held.
    void LoadEventPoster(const TextureCallback& loaded);
    void LoadSecondaryTexture(const TextureCallback& loaded);
    void ClearResources();

private:
    GameEventTaskData TaskOf(std::int32_t id, const GameEventTaskGRSI& task) const;
    static void Load(std::int32_t file, std::shared_ptr<Texture>& held, const TextureCallback& loaded,
                     Trackable& owner);

    // Set by each Update before anything reads it, so it is not null once the constructor has
    // finished.
    RowPointer<GameEventGRSI> row;
    bool isKnownAsOngoing = false; // at its last update
    // Kept in full precision; the progression receives it cut to a whole number, 1250.9 as 1250.
    double score = 0;
    std::map<std::int32_t, ItemIdCounts> stagesReward;
    // Null until RewardProgression is first called, and again after a change of instance, so check
    // it before use.
    std::shared_ptr<DualRewardProgressionData> rewardProgression;
    std::shared_ptr<Texture> gameEventPoster;
    std::shared_ptr<Texture> secondaryTexture;
};

}
