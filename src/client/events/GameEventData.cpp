/*
 * Joins the server's record of one event instance with its row in the event table, and answers
 * questions about timing, score, rewards and tasks from the two. Update is the way in for new
 * records: it replaces record and row, copies the score and stage rewards into members, and raises
 * OngoingStateChanged when the event begins or stops running. The reward progression is built on
 * first request; after that Update, UpdateScore, MarkClaimed and RefreshPremiumStatus keep it in
 * step. Milestones, perks and tasks are not cached but gathered again on each call.
 */
#include "client/events/GameEventData.h"

#include "base/core/Text.h"
#include "base/core/ValueText.h"
#include "client/device/assets/AssetsDatabase.h"
#include "client/player/GladiatorHooks.h"
#include "client/player/UserController.h"
#include "client/player/UserUnlocks.h"
#include "client/quests/AchievementManager.h"
#include "client/quests/ManagerJourneyController.h"
#include "shared/data/Storage.h"
#include "shared/messages/Items.h"
#include "shared/tables/GameEventMilestoneRewardGSI.h"
#include "texts/Events.h"

#include <algorithm>
#include <tuple>

namespace tolvex {

using namespace ScriptLocalization;

// The base starts with a null record, which is how Update recognises the first pass. Nothing can
// have subscribed yet, so the event raised during construction reaches nobody.
GameEventData::GameEventData(Record<GameEventInstanceDTO> record) : DTOWrapper(nullptr) {
    Update(std::move(record));
}

void GameEventData::Update(Record<GameEventInstanceDTO> record) {
    // The lookup comes before any member changes, so an unknown event id throws and leaves the old
    // row and record in place.
    const auto found = Storage::GetGrid<GameEventGSI>()->Get(record->GameEventId);
    if (!found) throw InvalidOperationError("There is no event " + std::to_string(record->GameEventId) + ".");
    row = found;
    // Kept from before the base class replaces the record, because the checks below compare old
    // and new.
    const Record<GameEventInstanceDTO> before = WrappedDTO();
    DTOWrapper::Update(std::move(record));
    // A progression belongs to one instance. Going from id 7 to 8 drops it, while going from 0 to
    // 7 keeps it, since that is the same announced event beginning.
    if (before && before->Id != 0 && before->Id != InstanceID()) rewardProgression.reset();
    // Overwrites whatever UpdateScore or ClearRewards had set locally; the record wins on each
    // update.
    score = WrappedDTO()->Score;
    stagesReward = StagesOf(WrappedDTO()->StageRewards);
    if (rewardProgression) {
        rewardProgression->UpdateScore(static_cast<std::int32_t>(score));
        rewardProgression->UpdatePremiumStatus(IsPremiumVersionUnlocked());
        rewardProgression->SyncClaimedMilestones(WrappedDTO()->ClaimedMilestones,
                                                 WrappedDTO()->ClaimedPremiumMilestones);
    }
    // Stores the new state and yields the one from the last update in one step, so a start or end
    // that happened between two updates is still noticed.
    const bool wasOngoing = std::exchange(isKnownAsOngoing, IsOngoing());
    // An event that is already running when the object is created does not count as started in
    // this session. Later updates stay silent unless the running state or StartHandled differs.
    if (before) {
        if (!wasOngoing && IsOngoing()) IsStartedInSession = true;
        if (wasOngoing == IsOngoing() && before->StartHandled == IsStartHandled()) return;
    }
    // Raised last, so that handlers see the new score, rewards and progression.
    OngoingStateChanged(*this);
}

std::string GameEventData::EventSuffix() const {
    if (row->EventSuffixLocKey == "eventSuffixEvent") return Game_GameEvents_Suffix::Event;
    if (row->EventSuffixLocKey == "eventSuffixWeekend") return Game_GameEvents_Suffix::Weekend;
    if (row->EventSuffixLocKey == "eventSuffixTeam") return Game_GameEvents_Suffix::Team;
    // Any other key gives an empty suffix, which makes NameWithSuffix return the plain name.
    return {};
}

std::string GameEventData::NameWithSuffix() const {
    const std::string suffix = EventSuffix();
    return suffix.empty() ? row->Name() : Game_GameEvents_Suffix::SuffixFormatting(row->Name(), suffix);
}

GameEventTiming GameEventData::GetGameEventTiming() const {
    const DateTime now = CustomDate::ServerNow();
    // The bounds are inclusive and overlap, so the order of the checks decides. With a start at
    // 10:00, an end at 12:00 and two hours of showing afterwards, 10:00 and 12:00 are both Active,
    // 12:01 is Expired and 14:01 is Unavailable.
    if (StartDate() <= now && now <= EndDate()) return GameEventTiming::Active;
    if (ViewStartDate() <= now && now <= StartDate()) return GameEventTiming::Upcoming;
    if (EndDate() <= now && now <= ViewEndDate()) return GameEventTiming::Expired;
    return GameEventTiming::Unavailable;
}

DateTime GameEventData::GetMesureEventTime() const {
    switch (GetGameEventTiming()) {
    case GameEventTiming::Upcoming:
        return StartDate();
    case GameEventTiming::Unavailable:
        return ViewEndDate();
    // Active and Expired share the end date, so for an expired event the result lies in the past.
    default:
        return EndDate();
    }
}

void GameEventData::UpdateScore(double newScore) {
    score = newScore;
    // Only the score is new here. The task counts in the record stay as they were, hence the flag.
    IsTaskDataDirty = true;
    if (rewardProgression) rewardProgression->UpdateScore(static_cast<std::int32_t>(score));
}

// Rewards

void GameEventData::MarkClaimed(std::int32_t milestone, bool isPremium) {
    // A reference, so the claim is written into the record itself. The unclaimed lists and a
    // progression built later then take it into account. Duplicates are not filtered out.
    GameEventInstanceDTO& record = *WrappedDTO();
    (isPremium ? record.ClaimedPremiumMilestones : record.ClaimedMilestones).push_back(milestone);
    if (rewardProgression)
        rewardProgression->SyncClaimedMilestones(record.ClaimedMilestones, record.ClaimedPremiumMilestones);
}

bool GameEventData::IsPremiumVersionUnlocked() const {
    return EventType() == GameEventType::SeasonalFightPass &&
           UserController::UserUnlocks().IsUnlocked(Unlocks::SeasonalFightPass);
}

void GameEventData::RefreshPremiumStatus() {
    // The progression is updated before the event is raised, so handlers read the new status. The
    // event is raised even if the status is the same as before.
    if (rewardProgression) rewardProgression->UpdatePremiumStatus(IsPremiumVersionUnlocked());
    OnPremiumStatusChanged(*this);
}

DualRewardProgressionData& GameEventData::RewardProgression() {
    // Built on first use, then given the current score, premium status and claims, because it
    // missed the earlier updates. The returned reference is valid until Update receives another
    // instance.
    if (!rewardProgression) {
        rewardProgression =
            DualRewardProgressionData::BuildRewardProgressionFromGameEvent(GameEventId(), Partition(), SeasonNumber());
        rewardProgression->UpdateScore(static_cast<std::int32_t>(score));
        rewardProgression->UpdatePremiumStatus(IsPremiumVersionUnlocked());
        rewardProgression->SyncClaimedMilestones(WrappedDTO()->ClaimedMilestones,
                                                 WrappedDTO()->ClaimedPremiumMilestones);
    }
    return *rewardProgression;
}

std::vector<MilestoneData> GameEventData::GetAssociatedMilestones() const {
    std::vector<MilestoneData> milestones;
    for (const auto& [key, milestone] : Storage::GetGrid<GameEventMilestoneRewardGSI>()->Values())
        if (milestone->EventId == GameEventId() && milestone->EventPartition == Partition())
            milestones.push_back({.ID = key,
                                  .Rewards = WithoutGladiatorSerum(milestone->ItemContents),
                                  .RequiredTreshold = static_cast<std::int32_t>(milestone->Requirement)});
    return milestones;
}

namespace {

std::vector<std::int32_t> Unclaimed(const GameEventData& event, std::span<const std::int32_t> claimed) {
    std::vector<std::int32_t> ids;
    for (const MilestoneData& milestone : event.GetAssociatedMilestones())
        if (event.Score() >= milestone.RequiredTreshold && std::ranges::count(claimed, milestone.ID) == 0)
            ids.push_back(milestone.ID);
    return ids;
}

}

std::vector<std::int32_t> GameEventData::GetUnclaimedMilestones() const {
    return Unclaimed(*this, WrappedDTO()->ClaimedMilestones);
}

std::vector<std::int32_t> GameEventData::GetUnclaimedPremiumMilestones() const {
    // Without the pass nothing on the premium track can be claimed, so it must not count as
    // unclaimed either.
    if (!IsPremiumVersionUnlocked()) return {};
    return Unclaimed(*this, WrappedDTO()->ClaimedPremiumMilestones);
}

bool GameEventData::HasUnclaimedMilestones() const {
    return !GetUnclaimedMilestones().empty() || !GetUnclaimedPremiumMilestones().empty();
}

std::map<std::int32_t, ItemIdCounts>
GameEventData::StagesOf(const Nullable<OrderedMap<std::int32_t, std::vector<Record<CountableItemDTO>>>>& records) {
    std::map<std::int32_t, ItemIdCounts> stages;
    // An entry is created only when an item is added, so a stage with an empty item list is absent
    // from the result.
    for (const auto& [stage, items] : records)
        for (const auto& item : items)
            stages[stage].push_back({item->BaseItemId, item->Count});
    return stages;
}

void GameEventData::UpdateStageReward(const std::map<std::int32_t, ItemIdCounts>& stages) {
    // Merges, whereas Update replaces the whole map. Stages 1 and 2 updated with a new stage 2
    // keep the old stage 1.
    for (const auto& [stage, items] : stages)
        stagesReward[stage] = items;
}

void GameEventData::ClearRewards() {
    // Changes the members only. The record keeps its score and stage rewards.
    stagesReward.clear();
    score = 0;
}

std::vector<RowPointer<GameEventPerksGRSI>> GameEventData::GetAssociatedPerks() const {
    std::vector<RowPointer<GameEventPerksGRSI>> perks;
    for (const auto& [key, perk] : Storage::GetGrid<GameEventPerksGSI>()->Values())
        if (perk->EventId == GameEventId() &&
            (Text::IsBlank(perk->EventPartition) || perk->EventPartition == Partition()))
            perks.push_back(perk);
    return perks;
}

ItemIdCounts GameEventData::GetSummedUpPremiumRewards() const {
    // Sums over the event's milestones whether or not they are reached or claimed.
    ItemIdCounts sums;
    for (const auto& [key, milestone] : Storage::GetGrid<GameEventMilestoneRewardGSI>()->Values())
        if (milestone->EventId == GameEventId()) ItemIdCountArrayExt::AddTo(sums, milestone->PremiumItemContents);
    return sums;
}

// Tasks

GameEventTaskData GameEventData::TaskOf(std::int32_t id, const GameEventTaskGRSI& task) const {
    // A task without an objective row counts as one point before multiplying. A multiplier of 5
    // gives 100 with an objective worth 20 points, and 5 without one.
    const auto objective = Storage::GetGrid<GameEventObjectivesGSI>()->First(&GameEventObjectivesGRSI::TaskId, id);
    const auto& counts = WrappedDTO()->TaskCounts;
    const std::int32_t* const count = counts.Find(id);
    return {.TaskID = id,
            .TaskType = task.Type,
            .ObjectiveName = task.Type == GameEventTaskType::BuyPoints ? "" : task.Name(),
            .PointsValue = task.ScoreMultiplier * (objective ? objective->Points : 1),
            .AmountCompletedThisPeriod = count ? *count : 0,
            .MaxAmountForPeriod = task.Limit,
            .LockedByFeatureString = GetDescriptionHowToUnlockEventTaskType(task.Type)};
}

std::vector<GameEventTaskData>
GameEventData::GetEventTasks(std::span<const GameEventTaskType> excludedTaskTypes) const {
    std::vector<GameEventTaskData> tasks;
    const auto grid = Storage::GetGrid<GameEventTaskGSI>();
    // The record decides which tasks are listed: a task needs a reset time, a count and a table
    // row, and is skipped if one is absent.
    for (const auto& [id, reset] : WrappedDTO()->TaskResetTimes) {
        const auto task = grid->Get(id);
        if (task && WrappedDTO()->TaskCounts.Contains(id) && std::ranges::count(excludedTaskTypes, task->Type) == 0)
            tasks.push_back(TaskOf(id, *task));
    }
    // False sorts before true, so locked tasks go last and completed ones go behind open ones.
    // Unlocked 3 of 5 comes first, then unlocked 5 of 5, then locked 0 of 5. Ties keep the order
    // of the record.
    std::ranges::stable_sort(tasks, {}, [](const GameEventTaskData& task) {
        return std::tuple(!task.TaskTypeIsUnlocked(), task.AmountCompletedThisPeriod >= task.MaxAmountForPeriod,
                          task.TaskType);
    });
    return tasks;
}

std::optional<GameEventTaskData> GameEventData::GetEventTask(GameEventTaskType taskType) const {
    // Searches the table instead of the record, so a task the server did not list is still found,
    // with a count of 0.
    for (const auto& [id, task] : Storage::GetGrid<GameEventTaskGSI>()->Values())
        if (task->Type == taskType && task->EventId == GameEventId()) return TaskOf(id, *task);
    return std::nullopt;
}

std::string GameEventData::GetDescriptionHowToUnlockEventTaskType(GameEventTaskType taskType) {
    using enum GameEventTaskType;
    using namespace Screens_SeasonalFightPass;
    const auto chapterFor = [](Unlocks feature) -> std::string {
        const auto chapter = ManagerJourneyController::GetChapterNumberToUnlock(feature);
        // Empty means there is no hint to show, either because the feature is already unlocked or
        // because no chapter unlocks it.
        if (!chapter || UserController::UserUnlocks().IsUnlocked(feature)) return {};
        return UnlockUnlockObjective(*chapter);
    };
    const std::string needed = [&]() -> std::string {
        switch (taskType) {
        case ProLeagueFightWin:
            return chapterFor(Unlocks::ProfessionalLeague);
        case DailyMilestoneClaim:
            // Depends on whether there are daily objectives at present, not on a feature unlock.
            return AchievementManager::GetAllDailyObjectives().empty() ? UnlockDailyTaskObjective.Text() : "";
        case EventMilestoneClaim:
            return chapterFor(Unlocks::GameEvents);
        case FightClubJoin:
        case FightClubFight:
        case FightClubResult:
            return chapterFor(Unlocks::FightClub);
        case OfficialTournamentJoin:
        case OfficialTournamentFight:
        case OfficialTournamentResult:
            return chapterFor(Unlocks::Tournaments);
        case TeamChallengeFight:
            return chapterFor(Unlocks::Teams);
        default:
            return {};
        }
    }();
    // An empty reason is passed on unformatted, so callers can test the result for emptiness.
    return needed.empty() ? "" : UnlockObjectiveFormatting(needed);
}

namespace {

// The longest period of the event's own tasks.
double CycleInSeconds(std::int32_t event) {
    double longest = 0;
    for (const auto& [id, task] : Storage::GetGrid<GameEventTaskGSI>()->Values())
        if (task->EventId == event) longest = std::max(longest, task->Period.TotalSeconds());
    // At least one second, because both callers divide by it and an event may have no tasks.
    return std::max(longest, 1.0);
}

}

std::int32_t GameEventData::GetCurrentTaskCycleForDuration() const {
    const double passed = ServerDateTime::PassedFrom(StartDate()).TotalSeconds();
    // Counts from 1. With a longest period of one day, two and a half days after the start gives 2
    // + 1 = 3.
    return static_cast<std::int32_t>(passed / CycleInSeconds(GameEventId())) + 1;
}

std::int32_t GameEventData::GetMaxAmountOfTaskCyclesForDuration() const {
    // Rounded down, so a partial cycle at the end is not counted.
    return static_cast<std::int32_t>((EndDate() - StartDate()).TotalSeconds() / CycleInSeconds(GameEventId()));
}

std::optional<DateTime> GameEventData::GetNextTaskReset() const {
    std::optional<std::int32_t> latest;
    for (const auto& [id, reset] : WrappedDTO()->TaskResetTimes)
        latest = std::max(latest.value_or(reset), reset);
    return latest ? std::optional(CustomDate::ToDateTime(*latest)) : std::nullopt;
}

// Pictures

void GameEventData::Load(std::int32_t file, std::shared_ptr<Texture>& held, const TextureCallback& loaded,
                         Trackable& owner) {
    // A held picture is delivered at once, before this call returns.
    if (held) return loaded(held);
    // The member is captured by reference, so the owner has to be the object that contains it.
    // Until the answer arrives nothing is held, and a second call sends another request.
    const auto keep = [&held, loaded](std::int32_t, const std::shared_ptr<Texture>& texture) {
        held = texture;
        loaded(texture);
    };
    AssetsDatabase::RequestFile<Texture>(file, {&owner, keep}, -1);
}

void GameEventData::LoadEventPoster(const TextureCallback& loaded) {
    Load(row->AssetID, gameEventPoster, loaded, *this);
}

void GameEventData::LoadSecondaryTexture(const TextureCallback& loaded) {
    const auto file = ReadText<std::int32_t>(row->ButtonBackgroundImage);
    // Without a readable file number there is nothing to request, but the callback still runs so
    // that the caller isn't left waiting.
    if (!file) return loaded(secondaryTexture);
    Load(*file, secondaryTexture, loaded, *this);
}

void GameEventData::ClearResources() {
    // Releases only this object's share; a picture still used elsewhere stays alive.
    gameEventPoster.reset();
    secondaryTexture.reset();
}

}
