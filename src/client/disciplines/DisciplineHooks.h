#pragma once

#include "base/core/Hooks.h"
#include "client/player/UserDiscipline.h"
#include "shared/enums/GladiatorUpgradeType.h"

#include <vector>

namespace tolvex {

// A gladiator's cards are not the player's: they belong to a season, and he pays for them in serum.
HOOK(GladiatorDiscipline, events, DisciplinePointer(std::int64_t cardId));
HOOK(GladiatorUpgradeCost, events, ItemIdCounts(GladiatorUpgradeType, DisciplineRarity));
HOOK(BoostGladiatorStat, events, void(std::int64_t cardId, std::int64_t statId, const Delegate<bool>& done));
// What the stat may be instead; nothing when it did not work.
HOOK(RerollGladiatorStat, events,
     void(std::int64_t cardId, std::int64_t statId, const Delegate<const std::vector<DisciplineStat>&>& offered));
HOOK(KeepGladiatorStat, events, void(std::int64_t cardId, std::int64_t statId, const Delegate<bool>& done));

}
