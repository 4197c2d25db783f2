#include "client/quests/ManagerJourneyController.h"

#include "client/foundation/Constant.h"
#include "client/gym/GymHooks.h"
#include "client/player/UserUnlocks.h"
#include "client/quests/AchievementManager.h"
#include "shared/data/Storage.h"
#include "shared/tables/DialoguesGSI.h"
#include "shared/tables/QuestGSI.h"

#include <algorithm>

namespace tolvex {

UserQuestPointer ManagerJourneyController::CurrentChapter() {
    UserQuestPointer current;
    for (const UserQuestPointer& quest : AchievementManager::GetStoryQuests())
        if (quest->ActionCode() == QuestAction::CompleteChapterX && !quest->IsRewarded() &&
            (!current || quest->StorageData()->ActionValue < current->StorageData()->ActionValue))
            current = quest;
    return current;
}

UserQuests::Quests ManagerJourneyController::QuestsOf(const UserQuest& chapter) {
    UserQuests::Quests quests;
    for (const std::int16_t id : chapter.StorageData()->QuestIds)
        if (auto quest = AchievementManager::GetQuestData(id)) quests.push_back(std::move(quest));
    return quests;
}

bool ManagerJourneyController::IsWanted(std::span<const QuestAction> actions) {
    const UserQuestPointer chapter = CurrentChapter();
    return chapter && std::ranges::any_of(QuestsOf(*chapter), [&](const UserQuestPointer& quest) {
               return quest->IsInProgress() && std::ranges::count(actions, quest->ActionCode()) != 0;
           });
}

std::string ManagerJourneyController::CurrentCharacterSprite() {
    const UserQuestPointer chapter = CurrentChapter();
    if (!chapter || chapter->StorageData()->DialoguesIds.empty()) return {};
    const auto line = Storage::GetGrid<DialoguesGSI>()->Get(chapter->StorageData()->DialoguesIds.front());
    return line ? Constant::SpriteName::ManagerJourneySpriteNamePrefix + std::to_string(line->CharacterId) : std::string();
}

std::optional<std::int32_t> ManagerJourneyController::GetChapterNumberToUnlock(Unlocks feature) {
    for (const auto& [id, row] : Storage::GetGrid<QuestGSI>()->Values())
        if (row->Action == QuestAction::CompleteChapterX &&
            std::ranges::count(row->Unlocks, static_cast<std::int32_t>(feature)) != 0)
            return row->ActionValue;
    return std::nullopt;
}

FILL_HOOK(ChapterToUnlockGym, [](std::int32_t tier) {
    return ManagerJourneyController::GetChapterNumberToUnlock(UserUnlocks::GetGymUnlock(tier)).value_or(0);
});

}
