#pragma once

#include "client/fights/views/FightResultBase.h"

namespace tolvex {

class NumberLerper;
class ProgressBarTweener;
namespace ui {
class DualProgressBar;
class Label;
}

// The damage of one fight to the boss of the whole team, and the boss's remaining health.
class TeamChallengeResult : public FightResultBase {
public:
    void Init() override;
    void ScreenTapped() override;

    DESCRIBED(TeamChallengeResult)

private:
    Routine LetBarFall(float from, float to);

    Ref<ui::Label> nameLabel, startingHealthLabel, healthLeftLabel, damageShare;
    Ref<NumberLerper> damageDoneLabel;
    Ref<ui::DualProgressBar> healthBar; // shows the previous health behind the current health
    Ref<ProgressBarTweener> falling;
    Ref<SceneObject> defeatedFX, blow;
    RoutineHandle opening;
    float healthLeft = 0; // a fraction
};

}
