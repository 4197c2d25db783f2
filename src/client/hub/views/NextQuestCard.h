#pragma once

#include "base/engine/Component.h"
#include "client/player/UserQuest.h"

namespace tolvex {

namespace ui {
class Label;
class ProgressBar;
class Sprite;
}

// Says what to do next: his first step, then the quest of the manager's story that is closest to its end, or else one of the
// day.
class NextQuestCard : public Component {
public:
    // Null when there is nothing to do.
    static UserQuestPointer NextQuest();
    void Refresh();

    void Created() override;

    DESCRIBED(NextQuestCard)

private:
    Ref<ui::Sprite> chapterAvatar; // of who tells the story
    Ref<SceneObject> claimable;    // its reward waits
    Ref<ui::Label> questTitle;
    Ref<ui::Label> questText;
    Ref<SceneObject> progress; // others are done or not
    Ref<ui::ProgressBar> questBar;
    Ref<ui::Label> questCount;
};

}
