#pragma once

#include "server/foundation/Player.h"
#include "shared/enums/QuestAction.h"

#include <map>

namespace tolvex::server {

// Quests such as "Have {0} machines" count what a player owns. `value` is the X in the action's name.
//
//   static const Possession trainers(QuestAction::HaveXTXTrainers, [](Player& player, std::int32_t value) { … });
class Possession {
public:
    using Function = std::int32_t (*)(Player& player, std::int32_t value);

    Possession(QuestAction action, Function count);
    static const std::map<QuestAction, Function>& All();
};

}
