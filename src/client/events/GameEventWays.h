#pragma once

#include "client/events/GameEventController.h"

namespace tolvex::GameEventWays {

// Where an event is played or told of; whoever may not take part yet hears why.
void Open(const GameEventController::Pointer& event);

// The way from an event's page to its fights; null when there is none, or none just now.
Delegate<> ToFights(const GameEventData& event);

}
