#pragma once

#include "base/core/ServerDateTime.h"
#include "client/player/UserQuests.h"
#include "shared/enums/Unlocks.h"

#include <map>
#include <optional>
#include <span>

namespace tolvex {

// The manager's story in chapters. A chapter is a quest that lists its own quests and the features that it unlocks.
class ManagerJourneyController {
public:
    // The first chapter whose reward was not claimed yet; null before and after the story.
    static UserQuestPointer CurrentChapter();
    static std::int32_t GetTotalNumberOfChapters();
    // Also set while the reward is unclaimed; empty for unfinished chapters.
    static std::optional<ServerDateTime> GetChapterCompletionDate(std::int32_t number);
    static bool IsChapterCompleted(std::int32_t number) { return GetChapterCompletionDate(number).has_value(); }
    // Beginners have enough to discover: offers and advertisements wait for the end of the first chapter.
    static bool IsFirstChapterCompleted() { return IsChapterCompleted(1); }
    static UserQuests::Quests QuestsOf(const UserQuest& chapter);
    // Counts all listed quests, including those that the server has not sent yet.
    static std::int32_t GetCompletedQuestCount(const UserQuest& chapter);
    // The features that the chapter unlocks, without hidden ones.
    static std::vector<Unlocks> UnlocksOf(const UserQuest& chapter);
    // Why the quest can't be started: some depend on other quests of the chapter, and some on the tutorial about base
    // stats. Empty if it can.
    static std::string ReasonToWait(const UserQuest& quest);
    // Whether the current chapter has an unfinished quest of this kind.
    static bool IsWanted(std::span<const QuestAction> actions);

    // Opens the page of the current chapter. The first time, its intro scene is played before.
    static void ShowCurrentChapter();
    static bool CanReplayCutScene();
    static void ShowCurrentChapterCutScene(); // and then opens the page

    // The narrator of a chapter, and the description. 0 for none.
    static std::int16_t CharacterOf(const UserQuest& chapter);
    static std::string FormatChapterDescription(const UserQuest& chapter);
    // The character who gives each quest, by the quest's ID: the opponent for a fight, otherwise the speakers of the
    // chapter's scene, then other characters.
    static std::map<std::int16_t, std::int16_t> CastOf(const UserQuest& chapter);
    // The sprite of a character's small portrait: "character_smallAsset_5".
    static std::string SpriteName(std::int16_t character);
    static std::string CurrentCharacterSprite();

    // The chapter that unlocks a feature, whether the player has reached it or not.
    static std::optional<std::int32_t> GetChapterNumberToUnlock(Unlocks feature);
    // Tells buyers after which chapter they can use something that belongs to the feature. Empty if they already can.
    static std::string WhenUseful(Unlocks feature);
    // The portrait of the character who presents the feature. Empty for none.
    static std::string GetChapterCharacterToUnlock(Unlocks feature);
};

}
