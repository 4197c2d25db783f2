#pragma once

#include "client/player/UserQuest.h"

namespace tolvex {

// The fight with which a chapter of the manager's story ends. It can be lost as often as it takes.
namespace JourneyFight {

// All else in the chapter is done, and each fight before this one.
bool IsReady(const UserQuest& fight);
// The player chooses who goes, looks at his opponent, and begins. Before its time he hears what is missing.
void ChooseFighter(const UserQuest& fight);

}

}
