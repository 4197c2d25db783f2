#pragma once

#include "client/fights/views/FightResultBase.h"

namespace tolvex {

class NumberLerper;
class ProgressBarTweener;
namespace ui {
class DualProgressBar;
class Label;
}

// What one fight has taken from the boss of the whole team, and what is left of him.
class TeamChallengeResult : public FightResultBase {
public:
    void Init() override;
    void ScreenTapped() override;

    DESCRIBED(TeamChallengeResult)

private:
    Routine LetBarFall(float from, float to);

    Ref<ui::Label> nameLabel, startingHealthLabel, healthLeftLabel, damageShare;
    Ref<NumberLerper> damageDoneLabel;
    Ref<ui::DualProgressBar> healthBar; // behind what is left, what there was before
    Ref<ProgressBarTweener> falling;
    Ref<SceneObject> defeatedFX, blow;
    RoutineHandle opening;
    float healthLeft = 0; // a share
};

}
