#pragma once

#include "base/core/Hooks.h"
#include "shared/enums/QuestAction.h"
#include "shared/enums/Unlocks.h"

#include <cstdint>

namespace tolvex {

// What a player's first steps forbid to others.
HOOK(IsTutorialRunning, hub, bool());
HOOK(IsOnboardingRunning, hub, bool()); // after the tutorial, with fewer ways open
HOOK(IsNavigatingOnScreen, hub, bool());
// The lesson that leads through a feature when it has opened: its step, 0 while there is none, and the way to the next one
// from a certain step only.
HOOK(LessonStep, quests, int(Unlocks feature));
HOOK(GoOnInLesson, quests, void(Unlocks feature, int fromStep));
HOOK(IsOnboardingQuestOpen, quests, bool(std::int16_t questId)); // widgets that wait for this quest stay shut

// A first step pays for the trainer or machine that it asks for.
HOOK(IsGiftOfFirstSteps, quests, bool(QuestAction, std::int16_t id));

}
