#pragma once

#include "server/operations/Deeds.h"
#include "shared/messages/Quests.h"

namespace tolvex::server {

// Quests such as "Have {0} machines" count what a player owns. `value` is the X in the action's name.
//
//   static const Possession trainers(QuestAction::HaveXTXTrainers, [](Player& player, std::int32_t value) { … });
class Possession {
public:
    using Function = std::int32_t (*)(Player& player, std::int32_t value);

    Possession(QuestAction action, Function count);
};

namespace Quests {

// A newcomer is still led, and keeps what the next steps need.
bool IsInFirstSteps(Player& player);
// The first steps give a newcomer what they ask for, also before its turn: a trainer, a machine, the end of a training. `id`
// is 0 for what has none.
bool IsGift(Player& player, QuestAction action, std::int16_t id = 0);
// The number of the fight that ends the current chapter, if everything else in it is done; otherwise 0.
std::int32_t NextStoryFight(Player& player);
// Its reward was taken, or he was never given it because others came after it.
bool IsRewarded(Player& player, std::int16_t id);
// Keeps how it stands now, and tells the player.
void Change(Player& player, const UserQuestDTO& quest);
// Starts all quests whose requirements are met.
void BeginNext(Player& player);
// Replaces yesterday's daily tasks. Skips those for features that the player hasn't unlocked.
void BeginDay(Player& player, std::int32_t daysAway);

}

}
