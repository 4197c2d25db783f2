#pragma once

#include "base/engine/animation/Animator.h"
#include "client/appearance/FighterFigure.h"
#include "client/fights/FightMoveDataContainer.h"
#include "shared/enums/AllSkillsEnum.h"

#include <array>

namespace tolvex {

struct MoveGRSI;

// Repeats a skill or a fight move in slow motion.
class MovePreview : public FighterFigure {
public:
    void DisplaySkill(const AppearanceData& look, AllSkillsEnum skill);
    // Shows one of the move's variants that hit. If there is none, the fighter stands still.
    void DisplayMove(const AppearanceData& look, const MoveGRSI& move);

    void Shown() override;

    DESCRIBED(MovePreview)

private:
    Routine Repeat();

    FightMoveVariationData clips;
    std::array<Ref<Animator>, 2> pair; // attacker and defender
};

}
