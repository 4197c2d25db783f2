#pragma once

#include "base/core/Delegate.h"
#include "base/core/Enumeration.h"

#include <string>

namespace tolvex {

// A manager has a name, and so has his gym.
ENUMERATION(NameKind, std::int32_t, Manager = 0, Gym = 1);

namespace Names {

std::string CurrentOf(NameKind kind);
std::string TitleOf(NameKind kind);
std::string WantsMoreLetters(NameKind kind);
// Why he may not call himself so; empty when he may.
std::string ProblemOf(NameKind kind, const std::string& name);

// An empty name stays as it is. `done` hears whether the server took them, when the player has them.
void Send(const std::string& managerName, const std::string& gymName, const Delegate<bool>& done);

}

}
