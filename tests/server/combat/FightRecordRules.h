#pragma once

#include "server/combat/FightComputation.h"

#include <string>

namespace tolvex::server {

// The first rule that the record breaks, or nothing. The client replays a record step by step; it fails or shows
// nonsense when a rule is broken.
std::string BrokenRule(const FightRules& rules, const FightSetup& setup, const FightDTO& fight);

}
