#pragma once

#include "client/fighters/FighterInfo.h"

namespace tolvex {

// Warnings about unassigned skill points before a fight or a training.
namespace PopupHelper {

// For the player's own fighter, offers to assign the points; for an opponent, only shows the message.
void ShowUnassignedSkillpointsPopup(const FighterPointer& fighter);
void ShowUnassignedSkillpointsPopupForTraining(const FighterPointer& fighter);
void GoToPointDistribution(const FighterPointer& fighter);

}

}
