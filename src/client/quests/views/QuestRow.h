#pragma once

#include "base/ui/ListRow.h"
#include "client/player/UserQuests.h"

namespace tolvex {

class MultiCurrencyDisplay;
class TierStars;
namespace ui {
class Label;
class ProgressBar;
class Sprite;
class Widget;
}

// A quest in a list: the task, the progress and the reward. Daily tasks also show their points for the chests, quests
// of the newcomer event their purpose, and achievements a star for each completed tier.
class QuestRow : public ui::RowOf<UserQuest> {
public:
    // The action of a tap: claims the reward, or leads to where the quest is done.
    static void Follow(const UserQuest& quest);

    DESCRIBED(QuestRow)

protected:
    void Fill(const UserQuest& quest) override;
    std::int64_t IdOf(const UserQuest& quest) const override { return quest.StorageQuestId; }

private:
    void ShowProgress(const UserQuest& quest);
    void ShowReward(const UserQuest& quest);
    void ShowKind(const UserQuest& quest);

    Ref<ui::Widget> inside; // fades when the quest is over
    Ref<ui::Sprite> picture;
    Ref<ui::Label> name;
    Ref<ui::Label> description;
    Ref<SceneObject> progress;
    Ref<ui::ProgressBar> bar;
    Ref<ui::Label> count;
    Ref<MultiCurrencyDisplay> reward;
    Ref<SceneObject> collect; // the reward can be claimed
    Ref<SceneObject> done;    // the reward was claimed
    Ref<SceneObject> way;     // a tap leads to the quest
    Ref<ui::Label> locked;    // how to unlock it
    Ref<ui::Label> points;
    Ref<ui::Label> category;
    Ref<TierStars> tierStars;
};

}
