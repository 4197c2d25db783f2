#include "client/quests/AchievementManager.h"

#include "base/core/Process.h"
#include "client/link/Ask.h"
#include "client/player/CohortsABTestingController.h"
#include "client/player/GameMoments.h"
#include "client/player/UserBonuses.h"
#include "client/player/UserController.h"
#include "client/quests/OnboardingQuests.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"

#include <algorithm>

namespace tolvex {

namespace {

struct Loaded : Trackable {
    Event<> onQuestsLoaded;

    Loaded() { CohortsABTestingController::OnCohortsApplied() += {this, &AchievementManager::RefreshQuestsStorageData}; }
};

// One that no table knows is nothing to show, and those of an event's series are no concern of the others.
bool IsOrdinary(const UserQuest& quest) {
    const auto& row = quest.StorageData();
    return row && (row->Series.empty() || row->Type == QuestType::Story);
}

void Add(const AchievementManager::Records& records) {
    for (const auto& record : records)
        if (const auto row = UserQuest::FindStorageData(record->StorageQuestId))
            if (auto quest = std::make_shared<UserQuest>(*record, row); IsOrdinary(*quest))
                UserController::UserQuests().AddNewQuest(quest);
    OnboardingQuests::SendCompletionIfDue();
}

}

Event<>& AchievementManager::OnQuestsLoaded() {
    return Process::Get<Loaded>().onQuestsLoaded;
}

void AchievementManager::SetQuests(const Records& records) {
    UserController::UserQuests().ClearAllQuests();
    Add(records);
    OnQuestsLoaded().RaiseEach();
}

void AchievementManager::UpdateQuests(const Records& records) {
    if (UserController::HasUserData()) Add(records);
}

void AchievementManager::RefreshQuestsStorageData() {
    if (UserController::HasUserData()) UserController::UserQuests().RefreshStorageData(&UserQuest::FindStorageData);
}

UserQuestPointer AchievementManager::GetQuestData(std::int16_t id) {
    return UserController::HasUserData() ? UserController::UserQuests().GetUserQuest(id) : nullptr;
}

UserQuests::Quests AchievementManager::GetStoryQuests() {
    if (!UserController::HasUserData()) return {};
    return UserController::UserQuests().GetQuests(QuestType::Story);
}

bool AchievementManager::HasClaimableQuests() {
    if (!UserController::HasUserData()) return false;
    return std::ranges::any_of(UserController::UserQuests().GetQuests(QuestType::OneTime),
                               [](const UserQuestPointer& quest) { return quest->IsCompleted(); });
}

void AchievementManager::SendClaimQuestOperation(std::int16_t questId, const Delegate<>& onSuccess,
                                                 const Delegate<std::int16_t>& onFail) {
    const auto answered = [](const CollectQuestRewardResponse& response) {
        if (!response.TempDeals.IsMissing()) UserController::UserBonuses().UpdateTemporaryDeals(response.TempDeals);
    };
    Ask(Operations::CollectQuestRewardOp, {.StorageQuestId = questId},
        {.answered = {&Process::Get<Loaded>(), answered},
         .settled = onSuccess,
         .failed = onFail,
         .failure = Failure::IsSilent});
}

FILL_HOOK(UpdateQuests, &AchievementManager::UpdateQuests);
TAKE_PART(LoginBatchReceived, FeatureStage::Quests,
          [](const LoginBatchResponse& response) { AchievementManager::SetQuests(response.UserQuests); });

}
