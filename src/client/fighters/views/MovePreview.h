#pragma once

#include "base/engine/animation/Animator.h"
#include "client/appearance/FighterFigure.h"
#include "client/fights/FightMoveDataContainer.h"
#include "shared/enums/AllSkillsEnum.h"

#include <array>

namespace tolvex {

struct MoveGRSI;

// What a fighter can do, again and again: a skill, or a move as it is seen in a fight, slowly.
class MovePreview : public FighterFigure {
public:
    void DisplaySkill(const AppearanceData& look, AllSkillsEnum skill);
    // One of the ways in which it hits. Who knows none just stands there.
    void DisplayMove(const AppearanceData& look, const MoveGRSI& move);

    void Shown() override;

    DESCRIBED(MovePreview)

private:
    Routine Repeat();

    FightMoveVariationData clips;
    std::array<Ref<Animator>, 2> pair; // who does it and who suffers it
};

}
