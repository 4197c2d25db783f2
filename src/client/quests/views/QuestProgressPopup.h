#pragma once

#include "base/engine/Component.h"
#include "client/player/UserQuest.h"

namespace tolvex {

class MultiCurrencyDisplay;
class ProgressBarTweener;
namespace ui {
class Label;
class MultiTweener;
class Sprite;
}

// Slides in over the current screen, and shows which quest has progressed. Also announces rewards that are given
// automatically.
class QuestProgressPopup : public Component {
public:
    // Replaces the previous quest.
    void Init(const UserQuest& quest);
    static bool IsRunning();

    DESCRIBED(QuestProgressPopup)

private:
    Routine Tell(UserQuest quest);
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
    float timePerQuest = 3;

    RoutineHandle showing;
};

}
