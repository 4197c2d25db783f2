#pragma once

#include "client/appearance/UI_Fighter_Moves.h"
#include "shared/enums/AllSkillsEnum.h"
#include "shared/enums/AllTacticsEnum.h"

namespace tolvex {

// What a fighter does to show what a skill or a tactic is. Where there is nothing to see he just stands there.
UI_Fighter_Moves GetMoveFromSkill(AllSkillsEnum skill);
UI_Fighter_Moves GetMoveFromTactic(AllTacticsEnum tactic);

}
