#pragma once

#include "client/fighters/FighterInfo.h"

namespace tolvex {

class NumberLerper;
class ProgressBarTweener;
namespace ui {
class Label;
}

// What a training was good for: the next move of the skill comes closer, or a new one is there. A tap shows all of them.
class FightMoveProgressionDisplay : public Component {
public:
    // `before` are the points that he had then. It hides when there is nothing left to learn.
    void InitProgress(const FighterPointer& fighter, AllSkillsEnum skill, std::int32_t before);
    // While the bar runs towards a new move.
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
