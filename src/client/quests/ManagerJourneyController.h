#pragma once

#include "base/core/ServerDateTime.h"
#include "client/player/UserQuests.h"
#include "shared/enums/Unlocks.h"

#include <optional>
#include <span>

namespace tolvex {

// The manager's story, chapter by chapter. A chapter is a quest that names its own quests, and what it opens.
class ManagerJourneyController {
public:
    // The first one whose reward he does not have yet; null before and after the story.
    static UserQuestPointer CurrentChapter();
    static std::int32_t GetTotalNumberOfChapters();
    // Also of one whose reward waits for him; nothing before.
    static std::optional<ServerDateTime> GetChapterCompletionDate(std::int32_t number);
    static bool IsChapterCompleted(std::int32_t number) { return GetChapterCompletionDate(number).has_value(); }
    static UserQuests::Quests QuestsOf(const UserQuest& chapter);
    // Of all that it names, also of what the server has not told yet.
    static std::int32_t GetCompletedQuestCount(const UserQuest& chapter);
    // What it opens, but for what has no place of its own.
    static std::vector<Unlocks> UnlocksOf(const UserQuest& chapter);
    // Some wait for others of their chapter, and one for the lesson about a fighter's body. The player hears why; nothing when
    // this one does not wait.
    static std::string ReasonToWait(const UserQuest& quest);
    // Whether the current chapter has something of this kind to do.
    static bool IsWanted(std::span<const QuestAction> actions);

    // The page of his chapter. When he comes to it for the first time, he sees the scene with which it begins before.
    static void ShowCurrentChapter();
    static bool CanReplayCutScene();
    static void ShowCurrentChapterCutScene(); // and then its page

    // Who tells a chapter, and what he says of it. 0 for nobody.
    static std::int16_t CharacterOf(const UserQuest& chapter);
    static std::string FormatChapterDescription(const UserQuest& chapter);
    // Who asks for its quests: in a fight the opponent, else those who talk in it, and then others of the town.
    static std::vector<std::int16_t> CastOf(const UserQuest& chapter, const UserQuests::Quests& quests);
    // The small portrait of a character: "character_smallAsset_5".
    static std::string SpriteName(std::int16_t character);
    static std::string CurrentCharacterSprite();

    // The chapter that opens a feature, whether he is there yet or not.
    static std::optional<std::int32_t> GetChapterNumberToUnlock(Unlocks feature);
    // The portrait of who tells that chapter, and so invites the player to what it opens. Empty for nobody.
    static std::string GetChapterCharacterToUnlock(Unlocks feature);
};

}
