#pragma once

#include "client/fighters/FighterInfo.h"

namespace tolvex {

// Warnings about unassigned skill points before a fight or a training.
namespace PopupHelper {

// Before a fight of this kind, offers to assign the points of the player's own fighter, or says that this fighter must
// keep their skills.
void ShowUnassignedSkillpointsPopup(const FighterPointer& fighter, FightCategory category);
// Tells that the opponent of a rematch is weaker than they could be.
void ShowUnassignedSkillpointsPopupForOpponent(const FighterPointer& opponent, FightCategory category,
                                               const Delegate<>& onOkay);
void ShowUnassignedSkillpointsPopupForTraining(const FighterPointer& fighter);

}

}
