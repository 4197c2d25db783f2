#pragma once

#include "base/core/Hooks.h"
#include "client/player/UserDiscipline.h"

#include <vector>

namespace tolvex {

// A gladiator's cards don't belong to the player: they belong to a season and cost serum.
HOOK(GladiatorDiscipline, gladiator, DisciplinePointer(std::int64_t cardId));
HOOK(BoostGladiatorStat, gladiator, void(std::int64_t cardId, std::int64_t statId, const Delegate<bool>& done));
// Receives the stats to choose from; empty when the request failed.
HOOK(RerollGladiatorStat, gladiator,
     void(std::int64_t cardId, std::int64_t statId, const Delegate<const std::vector<DisciplineStat>&>& offered));
HOOK(KeepGladiatorStat, gladiator, void(std::int64_t cardId, std::int64_t statId, const Delegate<bool>& done));

}
