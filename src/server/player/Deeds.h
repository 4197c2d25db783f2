#pragma once

#include "server/foundation/Player.h"
#include "shared/enums/QuestAction.h"

#include <vector>

namespace tolvex::server {

// An action of a player that quests and events count.
struct Deed {
    QuestAction Action{};
    std::int32_t Count = 1;
    std::int32_t Value = 0; // the X in the action's name
};

// Reports actions to everything that counts them: quests, events, tasks, achievements. They register with
//
//   static const DeedListener quests([](Player& player, const Deed& deed) { … });
class DeedListener {
public:
    using Function = void (*)(Player& player, const Deed& deed);

    explicit DeedListener(Function hear);
    static const std::vector<Function>& All();
};

// A fighter has gained skill points, and now has `Reached`. To count them, add an `Adds<SkillTrained>`.
struct SkillTrained {
    std::uint8_t Skill = 0;
    std::int32_t Gained = 0;
    std::int32_t Reached = 0;
};

namespace Deeds {

void Report(Player& player, QuestAction action, std::int32_t count = 1, std::int32_t value = 0);
// One of the player's fighters has reached a higher level.
void RaisedLevel(Player& player, std::int32_t from, std::int32_t to);

}

}
