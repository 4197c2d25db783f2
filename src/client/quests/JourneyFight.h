#pragma once

#include "base/core/Delegate.h"
#include "client/player/UserQuest.h"

namespace tolvex {

// The last fight of a story chapter. It can be repeated until the player wins.
namespace JourneyFight {

// All other quests of the chapter and earlier fights must be completed first. Empty when the fight can start.
std::string ReasonToWait(const UserQuest& fight);
// The player selects a fighter, sees the opponent, and starts. If it is too early, explains what is missing.
void ChooseFighter(const UserQuest& fight);
// Shows the dialogue after the fight, before the results.
void ShowOutcome(bool userWon, const Delegate<>& whenFinished);

}

}
