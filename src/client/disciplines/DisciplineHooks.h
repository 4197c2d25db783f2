#pragma once

#include "base/core/Hooks.h"
#include "client/player/UserDiscipline.h"

namespace tolvex {

// A gladiator's card. Such cards belong to a season instead of the player, and cost serum.
HOOK(GladiatorDiscipline, gladiator, DisciplinePointer(std::int64_t cardId));

}
