#pragma once

#include "shared/protocol/WireValue.h"

namespace tolvex::PropertyChanges {

// Brings the player's state up to date with what an answer or an event carries, in one frame.
void Apply(const ParameterDictionary& changes);

}
