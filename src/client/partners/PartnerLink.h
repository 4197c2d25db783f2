#pragma once

#include "base/core/Delegate.h"
#include "base/core/Json.h"

#include <string>

namespace tolvex {

// The way to the services of partners: help desk, advertisements, analytics. Whatever becomes of one of them, the game goes
// on: each call is one attempt beside it, and nobody hears of the player's login.
namespace PartnerLink {

// `path` names partner and step: "HelpDesk/Articles". `done` is called once, on the main thread; with null when no answer
// came or the partner refused.
void Ask(const std::string& path, const Json& question, const Delegate<const Json*>& done = {});

}

}
