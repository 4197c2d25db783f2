#pragma once

#include "base/core/Hooks.h"

#include <string>
#include <vector>

namespace tolvex {

// What nobody may read in logs and reports that leave the game: whoever knows them can play as this player.
HOOK(SecretsOfPlayer, startup, std::vector<std::string>());

namespace Secrets {

// A short hash, by which the same one can be known again: "#5f1c09ab". Nothing for nothing.
std::string Sign(const std::string& secret);
// The text with the sign of each secret in its place.
std::string TakenOut(std::string text);

}

}
