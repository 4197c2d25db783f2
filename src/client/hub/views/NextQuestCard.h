#pragma once

#include "base/engine/Component.h"
#include "client/player/UserQuest.h"

namespace tolvex {

namespace ui {
class Label;
class ProgressBar;
class Sprite;
}

// Shows the next task: an onboarding step, then a quest of the manager's journey, or else a daily quest.
class NextQuestCard : public Component {
public:
    // Null when there is no task.
    static UserQuestPointer NextQuest();
    void Refresh();

    void Created() override;

    DESCRIBED(NextQuestCard)

private:
    void ShowChapter(const UserQuest* chapter); // null hides its progress

    Ref<ui::Sprite> chapterAvatar; // the character who tells the story
    Ref<SceneObject> claimable;    // the reward can be claimed
    Ref<ui::Label> questTitle;
    Ref<ui::Label> questsLabel;
    Ref<ui::ProgressBar> chapterBar; // the done quests of the chapter
    Ref<ui::Label> questText;
    Ref<SceneObject> progress; // hidden for quests without a number to reach
    Ref<ui::ProgressBar> questBar;
    Ref<ui::Label> questCount;
};

}
