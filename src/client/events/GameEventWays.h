#pragma once

#include "client/events/GameEventController.h"

namespace tolvex::GameEventWays {

// Opens the screen of an event, or explains why the player can't take part yet.
void Open(const GameEventController::Pointer& event);

// Opens the fights of an event; null when there are none, or none now.
Delegate<> ToFights(const GameEventData& event);

}
