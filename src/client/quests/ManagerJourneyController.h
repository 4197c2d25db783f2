#pragma once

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
    static UserQuests::Quests QuestsOf(const UserQuest& chapter);
    // Whether the current chapter has something of this kind to do.
    static bool IsWanted(std::span<const QuestAction> actions);
    // Who tells the current chapter: "character_smallAsset_5".
    static std::string CurrentCharacterSprite();

    // The chapter that opens a feature, whether he is there yet or not.
    static std::optional<std::int32_t> GetChapterNumberToUnlock(Unlocks feature);
};

}
