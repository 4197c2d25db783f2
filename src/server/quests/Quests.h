#pragma once

#include "server/foundation/Player.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/QuestAction.h"
#include "shared/messages/Quests.h"

namespace tolvex::server {

namespace Quests {

// Whether the player is still in the tutorial, and must keep what its next steps need.
bool IsInFirstSteps(Player& player);
// Whether the tutorial gives this for free: a trainer, a machine, or finishing a training. It does so even before the
// step that asks for it. `id` is 0 if there is none.
bool IsGift(Player& player, QuestAction action, std::int16_t id = 0);
// The number of the fight that ends the current chapter, if everything else in it is done; otherwise 0.
std::int32_t NextStoryFight(Player& player);
// The reward was collected, or the quest was skipped: with the tutorial, or by reaching a higher tier.
bool IsRewarded(Player& player, std::int16_t id);
// Saves the quest's current state and sends it to the player.
void Change(Player& player, const UserQuestDTO& quest);
// Starts all quests whose requirements are met.
void BeginNext(Player& player);
// Replaces yesterday's daily tasks. Skips those for features that the player hasn't unlocked. Returns the rewards that
// the player had earned and not collected.
ItemIdCounts BeginDay(Player& player, std::int32_t daysAway);

}

}
