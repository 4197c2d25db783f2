#pragma once

#include "base/core/Hooks.h"
#include "shared/enums/GameEventType.h"
#include "shared/enums/Unlocks.h"

#include <optional>

namespace tolvex {

HOOK(SeasonOfEvent, events, std::optional<std::int32_t>(GameEventType)); // of the one that is on, or of the last
// Who tells of a feature that he opens; 0 for nobody.
HOOK(CharacterToUnlock, quests, std::uint16_t(Unlocks));

}
