#pragma once

#include "client/player/UserQuest.h"
#include "shared/enums/QuestAction.h"
#include "shared/enums/Unlocks.h"

#include <optional>
#include <span>

namespace tolvex {

// The chapters of the manager's journey: what each of them opens, and where the player is.
namespace Chapters {

// The number of the chapter whose end opens a feature; nothing when it needs none.
std::optional<std::int32_t> NumberToUnlock(Unlocks feature);
// Who leads the player through that chapter.
std::optional<std::int16_t> CharacterToUnlock(Unlocks feature);

// The one that the player is in; null before the first and after the last.
UserQuestPointer Current();
std::optional<std::int16_t> CurrentCharacter();
// Whether one of its tasks is of this kind and still to be done.
bool AsksFor(std::span<const QuestAction> actions);

}

}
