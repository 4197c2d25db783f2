#pragma once

#include "base/core/Hooks.h"
#include "client/player/UserDiscipline.h"

namespace tolvex {

// A gladiator's cards don't belong to the player: they belong to a season and cost serum.
HOOK(GladiatorDiscipline, gladiator, DisciplinePointer(std::int64_t cardId));

}
