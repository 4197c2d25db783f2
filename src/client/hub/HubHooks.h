#pragma once

#include "base/core/Completion.h"
#include "base/core/DateTime.h"
#include "base/core/Hooks.h"

#include <optional>

namespace tolvex {

class MainScreen;

// What the main screen asks of the features around it.

HOOK(EnableQuestNavigation, quests, void(bool enabled));
HOOK(CheckNavigationQuests, quests, void());
HOOK(RunFeatureTutorials, hub, void(MainScreen&)); // those that begin or go on here
HOOK(ResumeCardChoice, disciplines, void());       // for whoever went away before he chose
HOOK(InviteToCards, disciplines, bool());          // whether somebody leads him there, as he goes for the first time

// Since when there are grand champions whom nobody has seen yet.
HOOK(GrandChampionsSince, arena, std::optional<DateTime>());
HOOK(ShowGrandChampions, arena, void(const Delegate<>& onClosed));

HOOK(CoverForPendingLink, startup, bool()); // whether a link waits, which then leads the player elsewhere

// Ways that are more than a screen.
HOOK(OpenTrainings, training, void());
HOOK(ShowManagerScore, social, void(const Completion<>& done));

}
