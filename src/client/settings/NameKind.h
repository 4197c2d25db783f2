#pragma once

#include "base/core/Delegate.h"
#include "base/core/Enumeration.h"

#include <string>

namespace tolvex {

// The names of the manager and the gym.
ENUMERATION(NameKind, std::int32_t, Manager = 0, Gym = 1);

namespace Names {

std::string CurrentOf(NameKind kind);
std::string TitleOf(NameKind kind);
std::string WantsMoreLetters(NameKind kind);
// Why the name isn't allowed; empty when it is.
std::string ProblemOf(NameKind kind, const std::string& name);

// Opens the popup for a new name. A player who can't pay for it is offered the shop instead.
void OfferChange(NameKind kind);
// Empty names change nothing. `done` gets whether the server accepted the names, after the player's data was updated.
void Send(const std::string& managerName, const std::string& gymName, const Delegate<bool>& done);

}

}
