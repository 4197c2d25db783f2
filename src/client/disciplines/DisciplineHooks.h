#pragma once

#include "base/core/Hooks.h"
#include "client/player/UserDiscipline.h"

#include <vector>

namespace tolvex {

// A gladiator's cards are not the player's: they belong to a season, and he pays for them in serum.
HOOK(GladiatorDiscipline, gladiator, DisciplinePointer(std::int64_t cardId));
HOOK(BoostGladiatorStat, gladiator, void(std::int64_t cardId, std::int64_t statId, const Delegate<bool>& done));
// What the stat may be instead; nothing when it did not work.
HOOK(RerollGladiatorStat, gladiator,
     void(std::int64_t cardId, std::int64_t statId, const Delegate<const std::vector<DisciplineStat>&>& offered));
HOOK(KeepGladiatorStat, gladiator, void(std::int64_t cardId, std::int64_t statId, const Delegate<bool>& done));

}
