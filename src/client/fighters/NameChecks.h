#pragma once

#include "base/engine/Math.h"
#include "shared/enums/NameStatus.h"
#include "shared/enums/UserAuthorizationLevel.h"

#include <span>
#include <string>
#include <string_view>

namespace tolvex {

// The rules for names that players give their fighters and teams. The server has the last word.
namespace NameChecks {

// `taken` are the full names of the player's other fighters.
NameStatus ValidFighterNameCheck(const std::string& first, const std::string& last, std::span<const std::string> taken);

NameStatus TeamNameValidCheck(std::string_view name);
NameStatus TeamTagValidCheck(std::string_view tag);
NameStatus TeamDescriptionCheck(std::string_view description);

}

// In which colour a name stands where people talk: those who look after the game are known by it.
namespace DefaultNameColors {

Color GetAuthorizationLevelColor(UserAuthorizationLevel level);

}

}
