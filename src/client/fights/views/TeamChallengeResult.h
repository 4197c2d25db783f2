#pragma once

#include "client/fights/views/Fight.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

class FightResultNavigationsPanel;
class NumberLerper;
class ProgressBarTweener;
namespace ui {
class DualProgressBar;
class Label;
}

// What one fight has taken from the boss of the whole team, and what is left of him.
class TeamChallengeResult : public ScreenOf<Ref<Fight>> {
public:
    void Init() override;
    bool FeedMessageAllowed(EFeedEventType type) const override;

    DESCRIBED(TeamChallengeResult)

private:
    Routine LetBarFall(float from, float to);
    void Proceed();

    Ref<ui::Label> nameLabel, startingHealthLabel, healthLeftLabel, damageShare;
    Ref<NumberLerper> damageDoneLabel;
    Ref<ui::DualProgressBar> healthBar; // behind what is left, what there was before
    Ref<ProgressBarTweener> falling;
    Ref<SceneObject> defeatedFX, blow;
    Ref<FightResultNavigationsPanel> fightResultNavigationPanel;
};

}
