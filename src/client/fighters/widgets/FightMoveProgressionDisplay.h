#pragma once

#include "base/engine/Component.h"
#include "client/fighters/FighterInfo.h"

namespace tolvex {

class NumberLerper;
class ProgressBarTweener;
namespace ui {
class Label;
}

// The result of a training: progress towards the skill's next move, or a new move. A tap shows all moves.
class FightMoveProgressionDisplay : public Component {
public:
    // `before` is the skill's value before the training. Hidden if there is nothing left to learn.
    void InitProgress(const FighterPointer& fighter, AllSkillsEnum skill, std::int32_t before);
    // True while the bar is still moving towards a new move.
    bool WaitingToUnlockNewMove() const { return waitingToUnlockNewMove; }
    void OnTapUnlock();

    void Hidden() override { UpdateUnlock(); }

    DESCRIBED(FightMoveProgressionDisplay)

private:
    void UpdateUnlock();

    FighterPointer fighter;
    AllSkillsEnum skill{};
    std::int32_t skillsBeforeTraining = 0;
    bool isNew = false;
    bool waitingToUnlockNewMove = false;

    Ref<ui::Label> moveName;
    Ref<NumberLerper> movePoints;
    Ref<ProgressBarTweener> moveBar;
    Ref<SceneObject> unlocked;
};

}
