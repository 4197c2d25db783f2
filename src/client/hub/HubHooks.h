#pragma once

#include "base/core/Completion.h"
#include "base/core/DateTime.h"
#include "base/core/Hooks.h"

#include <optional>

namespace tolvex {

class MainScreen;

// The main screen calls these functions of later features.

HOOK(EnableQuestNavigation, quests, void(bool enabled));
HOOK(CheckNavigationQuests, quests, void());
HOOK(RunFeatureTutorials, quests, void(MainScreen&)); // tutorials that begin or continue at the hub
HOOK(ResumeCardChoice, disciplines, void());          // for a player who left before choosing a card
HOOK(InviteToCards, disciplines, bool());             // whether a character leads the player there on the first visit

// When the newest grand champions won; nullopt without a season.
HOOK(GrandChampionsSince, arena, std::optional<DateTime>());
HOOK(ShowGrandChampions, arena, void(const Delegate<>& onClosed));

// Actions that do more than open a screen.
HOOK(OpenTrainings, training, void());
HOOK(ShowManagerScore, social, void(const Completion<>& done));

}
