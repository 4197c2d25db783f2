#pragma once

#include "client/screens/Screen.h"
#include "shared/enums/QuestAction.h"

#include <cstdint>
#include <span>
#include <string>
#include <vector>

namespace tolvex {

// Where the player is being led, and what he has to do there.
struct NavigationData {
    QuestAction navAction = QuestAction::None;
    std::vector<std::int16_t> questItems; // machines, trainers or skills that it is about
    std::int16_t storageQuestID = -1;

    // The screens from the hub to the place, both included. Empty for what the guide knows no way to.
    std::span<const VekScreen_Type> Way() const;
    // What follows on a screen: NotDefined on the last one, and NotReady beside the way.
    VekScreen_Type GetNextScreenType(VekScreen_Type screen) const;
    std::string ToString() const;
};

}
