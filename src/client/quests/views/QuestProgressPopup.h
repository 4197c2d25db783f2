#pragma once

#include "base/engine/Component.h"
#include "client/player/UserQuests.h"

namespace tolvex {

class MultiCurrencyDisplay;
class ProgressBarTweener;
namespace ui {
class Label;
class MultiTweener;
class Sprite;
}

// Slides in over whatever the player does, and tells which of his quests have got on, one after the other. What pays by
// itself tells that, too.
class QuestProgressPopup : public Component {
public:
    // Those that are there already take over the newer state and wait again. Shows itself, also after a break: then the one
    // that was shown comes again.
    void Init(const UserQuests::Quests& quests);
    void HideAndPause();

    DESCRIBED(QuestProgressPopup)

private:
    void ShowAndResume();
    Routine ShowAll();
    void Show(const UserQuest& quest);
    void ShowProgress(const UserQuest& quest, std::int32_t progress);

    Ref<ui::MultiTweener> card;
    Ref<ui::Sprite> questTypeIcon;
    Ref<ui::Label> questName;
    Ref<ui::Label> questDescription;
    Ref<SceneObject> progressPart;
    Ref<ProgressBarTweener> bar;
    Ref<ui::Label> questProgress;
    Ref<SceneObject> done;
    Ref<MultiCurrencyDisplay> reward;
    float initialDelay = 0.6F;
    float timePerQuest = 3;

    UserQuests::Quests questList;
    RoutineHandle showing;
};

}
