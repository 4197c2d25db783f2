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

// Slides in over the current screen, and shows one after the other which quests have progressed. Also announces rewards
// that are given automatically.
class QuestProgressPopup : public Component {
public:
    // A quest that still waits is replaced by its newer state.
    void Add(const UserQuests::Quests& quests);
    // The quests that the player hasn't seen yet, or not for long enough.
    const UserQuests::Quests& Waiting() const { return waiting; }
    static bool IsRunning();

    DESCRIBED(QuestProgressPopup)

private:
    Routine Tell();
    void Show(const UserQuest& quest);
    void ShowProgress(const UserQuest& quest, std::int32_t progress, float seconds);

    Ref<ui::MultiTweener> card;
    Ref<ui::Sprite> questTypeIcon;
    Ref<ui::Label> questName;
    Ref<ui::Label> questDescription;
    Ref<ProgressBarTweener> bar;
    Ref<ui::Label> questProgress;
    Ref<SceneObject> done;
    Ref<MultiCurrencyDisplay> reward;
    float timePerQuest = 3;

    UserQuests::Quests waiting;
    RoutineHandle showing;
};

}
