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

// A quest in a list: what it asks for, how far the player is and what he gets. A task of the day tells its points for the
// chests, one of a newcomer's first days what it is good for, and an achievement has a star for each part that is finished.
class QuestRow : public ui::RowOf<UserQuest> {
public:
    // What a tap does: it takes the reward, or leads to where the quest is done.
    static void Follow(const UserQuest& quest);

    DESCRIBED(QuestRow)

protected:
    void Fill(const UserQuest& quest) override;
    std::int64_t IdOf(const UserQuest& quest) const override { return quest.StorageQuestId; }

private:
    void ShowProgress(const UserQuest& quest);
    void ShowReward(const UserQuest& quest);
    void ShowKind(const UserQuest& quest);

    Ref<ui::Widget> inside; // fades when it is over
    Ref<ui::Sprite> picture;
    Ref<ui::Label> name;
    Ref<ui::Label> description;
    Ref<SceneObject> progress;
    Ref<ui::ProgressBar> bar;
    Ref<ui::Label> count;
    Ref<MultiCurrencyDisplay> reward;
    Ref<SceneObject> collect; // it waits to be taken
    Ref<SceneObject> done;    // it has been
    Ref<SceneObject> way;     // a tap leads there
    Ref<ui::Label> locked;    // what opens it
    Ref<ui::Label> points;
    Ref<ui::Label> category;
    Ref<TierStars> tierStars;
};

}
