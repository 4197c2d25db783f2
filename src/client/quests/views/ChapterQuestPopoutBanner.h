#pragma once

#include "base/engine/Component.h"
#include "client/player/UserQuest.h"

namespace tolvex {

namespace ui {
class Area;
class Label;
class MultiTweener;
class ProgressBar;
class Sprite;
}

// On screens where a quest of the chapter can be done, the chapter's narrator appears and says so. Afterwards a tab
// with the portrait remains, which shows the text again.
class ChapterQuestPopoutBanner : public Component {
public:
    void Init(const UserQuest& quest);
    void SetYOffset(int offset);
    void ToggleBanner();

    void Created() override;
    void Shown() override;
    void Frame() override;

    DESCRIBED(ChapterQuestPopoutBanner)

private:
    void UpdateQuestInfo();
    void Expand(bool expand);
    Routine Appear();
    Routine Complete();

    Ref<ui::Area> anchor;
    Ref<ui::MultiTweener> parentTweener;
    Ref<SceneObject> says; // opened by the tab
    Ref<ui::Sprite> characterPortrait;
    Ref<ui::Label> chapterLabel;
    Ref<ui::Label> questDescription;
    Ref<ui::ProgressBar> questProgressBar;
    Ref<ui::Label> questCounter;
    Ref<SceneObject> completedFX;
    float delayBeforeAppear = 1;
    float delayBeforeExpand = 0.5F;
    float initialExpandedDuration = 5;
    float delayBeforeDestroy = 2;

    std::int16_t displayedUserQuestID = 0;
    RoutineHandle appearing;
    RoutineHandle completing;
};

}
