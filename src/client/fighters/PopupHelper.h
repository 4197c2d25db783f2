#pragma once

#include "client/fighters/FighterInfo.h"

namespace tolvex {

// Before a fight or a training: somebody has skill points that nobody has handed out yet.
namespace PopupHelper {

// The player's own fighter leads to where they are handed out; of an opponent's he is only told.
void ShowUnassignedSkillpointsPopup(const FighterPointer& fighter, bool isOpponentFighter);
void ShowUnassignedSkillpointsPopupForTraining(const FighterPointer& fighter);
void GoToPointDistribution(const FighterPointer& fighter);

}

}
