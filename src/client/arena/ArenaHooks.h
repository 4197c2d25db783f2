#pragma once

#include "base/core/Hooks.h"
#include "shared/enums/GameEventType.h"

#include <optional>

namespace tolvex {

HOOK(SeasonOfEvent, events, std::optional<std::int32_t>(GameEventType)); // the current season, or the last one

}
