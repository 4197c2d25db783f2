#pragma once

#include "client/player/UserQuest.h"

namespace tolvex {

// The fight with which a chapter of the manager's story ends. It can be lost as often as it takes.
namespace JourneyFight {

// All else in the chapter comes first, and each fight before this one. Empty when it is time.
std::string ReasonToWait(const UserQuest& fight);
// The player chooses who goes, looks at his opponent, and begins. Before its time he hears what is missing.
void ChooseFighter(const UserQuest& fight);

}

}
