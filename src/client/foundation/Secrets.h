#pragma once

#include "base/core/Hooks.h"

#include <string>
#include <vector>

namespace tolvex {

// Values that must not appear in logs and reports that leave the game: anyone who knows them can play as this player.
HOOK(SecretsOfPlayer, startup, std::vector<std::string>());

namespace Secrets {

// A short hash that identifies the secret, such as "#5f1c09ab". Empty for an empty secret.
std::string Sign(const std::string& secret);
// The text with each secret replaced by its hash.
std::string TakenOut(std::string text);

}

}
