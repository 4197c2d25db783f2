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

// Completed quests, one card after another. The player claims the reward of each.
class AchievementQueueDisplay : public Component {
public:
    // New quests are added at the end.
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

    UserQuests::Quests achievementQueue; // the first one is shown on the card
};

}
