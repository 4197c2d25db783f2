#pragma once

#include "base/core/Hooks.h"
#include "shared/enums/QuestAction.h"

#include <cstdint>

namespace tolvex {

// The tutorial blocks other parts of the game through these.
HOOK(IsTutorialRunning, hub, bool());
HOOK(IsOnboardingRunning, quests, bool()); // after the tutorial, with fewer actions available
HOOK(IsNavigatingOnScreen, quests, bool());
HOOK(IsOnboardingQuestOpen, quests, bool(std::int16_t questId)); // widgets that wait for this quest stay locked

// Whether an onboarding step or a lesson pays for this trainer or machine, or for the end of a training (`id` 0).
HOOK(IsGiftOfFirstSteps, quests, bool(QuestAction, std::int16_t id));

}
