/*
 * Answers questions about chapters, which are quest rows with the action CompleteChapterX. What a
 * chapter opens and who speaks in it comes from the static tables, while the player's place among
 * the chapters comes from his own quests. Nothing is cached, so each call searches again and
 * follows changes of either source.
 */
#include "client/player/Chapters.h"

#include "client/player/UserController.h"
#include "client/player/UserQuests.h"
#include "shared/data/Storage.h"
#include "shared/tables/DialoguesGSI.h"
#include "shared/tables/QuestGSI.h"

#include <algorithm>

namespace tolvex {

namespace {

RowPointer<QuestGRSI> ChapterOf(Unlocks feature) {
    return Storage::GetGrid<QuestGSI>()->First([&](const QuestGRSI& row) {
        return row.GetActionCode() == QuestAction::CompleteChapterX &&
               std::ranges::find(row.Unlocks, static_cast<std::int32_t>(feature)) != row.Unlocks.end();
    });
}

// He who speaks first tells the whole chapter.
std::optional<std::int16_t> SpeakerOf(const IDayQuest& chapter) {
    // A chapter without dialogues has no speaker, nor has one whose first line is missing from the
    // table.
    if (chapter.DialoguesIds.empty()) return std::nullopt;
    const auto line = Storage::GetGrid<DialoguesGSI>()->Get(chapter.DialoguesIds.front());
    return line ? std::optional(line->CharacterId) : std::nullopt;
}

}

std::optional<std::int32_t> Chapters::NumberToUnlock(Unlocks feature) {
    const auto chapter = ChapterOf(feature);
    // ActionValue holds the chapter's number: a row with the value 3 that lists the feature gives
    // 3.
    return chapter ? std::optional(chapter->ActionValue) : std::nullopt;
}

std::optional<std::int16_t> Chapters::CharacterToUnlock(Unlocks feature) {
    const auto chapter = ChapterOf(feature);
    return chapter ? SpeakerOf(*chapter) : std::nullopt;
}

UserQuestPointer Chapters::Current() {
    // Must come before UserQuests(), since callers may ask before the user's data is there.
    if (!UserController::HasUserData()) return nullptr;
    const auto quests = UserController::UserQuests().GetQuests(QuestType::Story);
    const auto found = std::ranges::find_if(quests, [](const UserQuestPointer& quest) {
        // A chapter that is finished but not yet rewarded still counts as the current one, so the
        // next begins only with the reward.
        return quest->ActionCode() == QuestAction::CompleteChapterX && !quest->IsRewarded();
    });
    return found == quests.end() ? nullptr : *found;
}

std::optional<std::int16_t> Chapters::CurrentCharacter() {
    const UserQuestPointer chapter = Current();
    return chapter ? SpeakerOf(*chapter->StorageData()) : std::nullopt;
}

bool Chapters::AsksFor(std::span<const QuestAction> actions) {
    const UserQuestPointer chapter = Current();
    return chapter && std::ranges::any_of(chapter->StorageData()->QuestIds, [&](std::int16_t id) {
        // The chapter lists ids from the static data, and the player may have no quest for one of
        // them yet.
        const auto quest = UserController::UserQuests().GetUserQuest(id);
        return quest && quest->IsInProgress() && std::ranges::find(actions, quest->ActionCode()) != actions.end();
    });
}

}
