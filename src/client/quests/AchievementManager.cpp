/*
 * Receives the player's quest records, joins each with its table row, and files it either with the
 * user's quests or with DayQuestsChain. The login batch goes through SetQuests, which empties both
 * stores first and then raises OnQuestsLoaded; later changes go through UpdateQuests, which only
 * adds. The queries read the stored quests and return nothing while there is no user data. Claims
 * are sent with Ask, and the red dot rules at the end reuse the queries.
 */
#include "client/quests/AchievementManager.h"

#include "base/core/Process.h"
#include "base/core/ServerDateTime.h"
#include "client/link/Ask.h"
#include "client/player/CohortsABTestingController.h"
#include "client/player/GameMoments.h"
#include "client/player/UserBonuses.h"
#include "client/player/UserController.h"
#include "client/player/UserCustomizationAssets.h"
#include "client/quests/DailyMilestones.h"
#include "client/quests/DayQuestsChain.h"
#include "client/quests/OnboardingQuests.h"
#include "client/screens/NotificationManager.h"
#include "shared/data/Storage.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/rules/QuestHelper.h"
#include "shared/tables/QuestGSI.h"

#include <algorithm>

namespace tolvex {

namespace {

// The manager has only static methods, so this process-wide object holds its event and serves as
// the owner to which its callbacks are bound.
struct Loaded : Trackable {
    Event<> onQuestsLoaded;

    Loaded() {
        // Stored quests keep the table row they were created with, so the rows have to be looked
        // up again once cohorts are applied.
        CohortsABTestingController::OnCohortsApplied() += {this, &AchievementManager::RefreshQuestsStorageData};
    }
};

// Ignores quests without a table row, and stores the quests of the newcomer event separately.
void Add(const AchievementManager::Records& records) {
    for (const auto& record : records) {
        const auto row = UserQuest::FindStorageData(record->StorageQuestId);
        if (!row) continue;
        const auto quest = std::make_shared<UserQuest>(*record, row);
        if (QuestHelper::IsOfTrialEvent(*row))
            DayQuestsChain::Hold(quest);
        else
            UserController::UserQuests().AddNewQuest(quest);
    }
    // Comes after the loop, so that the completion check and the notifications see the whole batch
    // and not a part of it.
    OnboardingQuests::SendCompletionIfDue();
    for (const auto type : {NotificationTypes::UnclaimedAchievement, NotificationTypes::UnclaimedDailyObjective,
                            NotificationTypes::IntroEvent})
        NotificationManager::Instance().RequestRefreshNotification(type);
}

// Counts table rows, so the result does not depend on the player's progress.
// RefreshFilteredAchievements compares it with a tier number to find the last tier, which works as
// long as the tiers of an action are numbered from 1 without gaps.
std::int32_t CountTiers(QuestAction action) {
    const auto quests = Storage::GetGrid<QuestGSI>()->Values();
    return static_cast<std::int32_t>(std::ranges::count_if(quests, [action](const auto& quest) {
        return quest.second->Type == QuestType::Achievement && quest.second->Action == action;
    }));
}

}

Event<>& AchievementManager::OnQuestsLoaded() {
    return Process::Get<Loaded>().onQuestsLoaded;
}

// Both stores are emptied first, so a quest that is absent from the records is gone afterwards.
// The event comes last, when listeners can already read the new quests. There is no test for user
// data here, unlike in UpdateQuests, so the user has to exist before this is called.
void AchievementManager::SetQuests(const Records& records) {
    UserController::UserQuests().ClearAllQuests();
    DayQuestsChain::Clear();
    Add(records);
    OnQuestsLoaded().RaiseEach();
}

// Records that arrive before there is user data are dropped, as there is no store to put them in.
void AchievementManager::UpdateQuests(const Records& records) {
    if (UserController::HasUserData()) Add(records);
}

void AchievementManager::RefreshQuestsStorageData() {
    if (!UserController::HasUserData()) return;
    UserController::UserQuests().RefreshStorageData(&UserQuest::FindStorageData);
    DayQuestsChain::RefreshStorageData();
}

UserQuestPointer AchievementManager::GetQuestData(std::int16_t id) {
    return UserController::HasUserData() ? UserController::UserQuests().GetUserQuest(id) : nullptr;
}

UserQuests::Quests AchievementManager::GetStoryQuests() {
    if (!UserController::HasUserData()) return {};
    return UserController::UserQuests().GetQuests(QuestType::Story);
}

// Relies on IsCompleted being true only between reaching the goal and taking the reward;
// IsRewarded is the state after that.
bool AchievementManager::HasClaimableQuests() {
    if (!UserController::HasUserData()) return false;
    return std::ranges::any_of(UserController::UserQuests().GetQuests(QuestType::OneTime),
                               [](const UserQuestPointer& quest) { return quest->IsCompleted(); });
}

std::vector<std::int16_t> AchievementManager::GetProgressQuestItemIDs(QuestAction action) {
    std::vector<std::int16_t> needed;
    if (!UserController::HasUserData()) return needed;
    for (const UserQuestPointer& quest : UserController::UserQuests().GetQuests(QuestType::OneTime)) {
        if (!quest->IsInProgress() || quest->ActionCode() != action) continue;
        const std::vector<std::int16_t>& named = quest->StorageData()->NavigationValues;
        // A quest that names nothing accepts anything, so the ids gathered so far are thrown away.
        // If one quest names 4 and 7 and another names none, the result is empty. It is also empty
        // when no such quest is in progress, so callers can't tell the two apart.
        if (named.empty()) return {};
        // Ids are not made unique: one that two quests name appears twice.
        needed.insert(needed.end(), named.begin(), named.end());
    }
    return needed;
}

// Daily tasks

UserQuests::Quests AchievementManager::GetAllDailyObjectives() {
    if (!UserController::HasUserData()) return {};
    auto tasks = UserController::UserQuests().GetQuestsWithSorting(QuestType::Daily);
    // Some tasks are left out on some days. Those of an earlier day are not shown as done.
    std::erase_if(tasks, [](const UserQuestPointer& task) {
        // All three conditions are needed to drop a task. One that is not yet rewarded stays even
        // after its reset time, and a ResetsAt of 0 means there is no time to compare, so that
        // task stays too.
        return task->IsRewarded() && task->ResetsAt != 0 && ServerDateTime::TimeHasExpired(task->ResetsAt);
    });
    return tasks;
}

bool AchievementManager::HasUnclaimedDailyReward() {
    return std::ranges::any_of(GetAllDailyObjectives(), &UserQuest::IsCompleted) ||
           std::ranges::any_of(DailyMilestones::GetAllMilestones(), &DailyMilestones::IsClaimable);
}

// Achievements

// The current tier of each achievement; for completed achievements, the last one.
UserQuests::Quests AchievementManager::RefreshFilteredAchievements() {
    if (!UserController::HasUserData()) return {};
    const UserQuests::Quests all = UserController::UserQuests().GetQuestsWithSorting(QuestType::Achievement);
    UserQuests::Quests shown;
    for (const UserQuestPointer& quest : all) {
        // Matters only for rewarded quests: a rewarded tier is shown just when nothing follows it.
        const bool isLast = quest->StorageData()->Tier == CountTiers(quest->ActionCode());
        // Finds a lower tier of the same achievement whose reward is still to be taken. While
        // there is one, the higher tier is not the current one.
        const auto isBefore = [&](const UserQuestPointer& other) {
            return !other->IsRewarded() && other->ActionCode() == quest->ActionCode() &&
                   other->StorageData()->Tier < quest->StorageData()->Tier;
        };
        // Take three tiers with the first rewarded. Tier 1 is dropped because it is not the last,
        // tier 2 is shown because no unrewarded tier precedes it, and tier 3 is dropped because of
        // tier 2. Once all are rewarded, only tier 3 passes.
        if (quest->IsRewarded() ? isLast : std::ranges::none_of(all, isBefore)) shown.push_back(quest);
    }
    return shown;
}

std::int32_t AchievementManager::GetMaxNumberOfTierInAchievement(const UserQuest& quest) {
    return CountTiers(quest.ActionCode());
}

// Rewards

void AchievementManager::ClaimQuestRewards(std::int16_t questId, const Delegate<bool>& done) {
    // SendClaimQuestOperation leaves errors to its caller, so the popup is shown here before the
    // caller learns of the failure.
    const auto failed = [done](std::int16_t code) {
        OperationErrorHandler::SimpleMessageShowPopup(code);
        done(false);
    };
    SendClaimQuestOperation(questId, {&Process::Get<Loaded>(), [done] { done(true); }},
                            {&Process::Get<Loaded>(), failed});
}

void AchievementManager::SendClaimQuestOperation(std::int16_t questId, const Delegate<>& onSuccess,
                                                 const FailCallback& onFail) {
    const auto answered = [questId](const CollectQuestRewardResponse& response) {
        // Without a table row for the quest, no assets are unlocked, but the deals below are still
        // taken over.
        if (const auto quest = Storage::GetGrid<QuestGSI>()->Get(questId))
            UserController::UserCustomizationAssets().UpdateUnlockedAssets(quest->RewardCustomizationItems, false);
        // A missing field says nothing about the deals, so the current ones are kept instead of
        // being overwritten.
        if (!response.TempDeals.IsMissing()) UserController::UserBonuses().UpdateTemporaryDeals(response.TempDeals);
    };
    // The failure is marked silent because onFail decides what the player sees; otherwise
    // ClaimQuestRewards could report the same error a second time.
    Ask(Operations::CollectQuestRewardOp, {.StorageQuestId = questId},
        {.answered = {&Process::Get<Loaded>(), answered},
         .settled = onSuccess,
         .failed = onFail,
         .failure = Failure::IsSilent});
}

// Looks only at the tiers the player is shown. A completed tier behind an unrewarded lower one
// does not light the dot by itself.
static const RedDotRule unclaimedAchievement(NotificationTypes::UnclaimedAchievement, [] {
    return std::ranges::any_of(AchievementManager::RefreshFilteredAchievements(), &UserQuest::IsCompleted);
});
static const RedDotRule unclaimedDailyObjective(NotificationTypes::UnclaimedDailyObjective,
                                                &AchievementManager::HasUnclaimedDailyReward);

// Changes during play arrive through this hook and are added to the stored quests, whereas the
// login batch below replaces them.
FILL_HOOK(UpdateQuests, &AchievementManager::UpdateQuests);
TAKE_PART(LoginBatchReceived, FeatureStage::Quests,
          [](const LoginBatchResponse& response) { AchievementManager::SetQuests(response.UserQuests); });

}
