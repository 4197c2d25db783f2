#pragma once

#include "client/appearance/UI_Fighter_Moves.h"
#include "shared/enums/AllSkillsEnum.h"
#include "shared/enums/AllTacticsEnum.h"

namespace tolvex {

// The move that demonstrates a skill or tactic. If there is none, the fighter stands still.
UI_Fighter_Moves GetMoveFromSkill(AllSkillsEnum skill);
UI_Fighter_Moves GetMoveFromTactic(AllTacticsEnum tactic);

}
