#pragma once

#include "server/fights/FightComputation.h"

#include <string>

namespace tolvex::server {

// The first rule that a record breaks, or nothing. The client replays a record step by step and breaks or shows
// nonsense without them.
std::string BrokenRule(const FightRules& rules, const FightSetup& setup, const FightDTO& fight);

}
