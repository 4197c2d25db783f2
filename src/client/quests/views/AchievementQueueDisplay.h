#pragma once

#include "base/engine/Component.h"
#include "client/player/UserQuests.h"

namespace tolvex {

class MultiCurrencyDisplay;
namespace ui {
class Button;
class Label;
class MultiTweener;
class Widget;
}

// Quests that are done, one card after another: the player takes what each has earned him.
class AchievementQueueDisplay : public Component {
public:
    // Those that are new go behind the others.
    void DisplayAchievements(const UserQuests::Quests& quests);
    void StopDisplay();

    void ClaimClicked();

    DESCRIBED(AchievementQueueDisplay)

private:
    void Pop();
    Routine Dissolve();
    void HandleClaimed();
    void HandleRefused(std::int16_t code);

    Ref<ui::MultiTweener> card;
    Ref<ui::Label> titleLabel;
    Ref<ui::Label> descriptionLabel;
    Ref<MultiCurrencyDisplay> multiCurrencyDisplay;
    Ref<ui::Button> claimButton;

    UserQuests::Quests achievementQueue; // the first one is on the card
};

}
