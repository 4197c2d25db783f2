#pragma once

#include "server/operations/Deeds.h"
#include "shared/messages/Quests.h"

namespace tolvex::server {

// Quests such as "Have {0} machines" ask how many of something a player has. `value` is the X in the action's name.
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
// The number of the fight that his chapter ends with, once all else in it is done; before that 0.
std::int32_t NextStoryFight(Player& player);
// Its reward was taken, or he was never given it because others came after it.
bool IsRewarded(Player& player, std::int16_t id);
// Keeps how it stands now, and tells the player.
void Change(Player& player, const UserQuestDTO& quest);
// Begins what follows on all that he has done.
void BeginNext(Player& player);
// The tasks of a new day take the place of yesterday's: those that he can do.
void BeginDay(Player& player, std::int32_t daysAway);

}

}
