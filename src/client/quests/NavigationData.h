#pragma once

#include "client/screens/Screen.h"
#include "shared/enums/QuestAction.h"

#include <cstdint>
#include <span>
#include <string>
#include <vector>

namespace tolvex {

// The destination of the navigation, and the action there.
struct NavigationData {
    QuestAction navAction = QuestAction::None;
    std::vector<std::int16_t> questItems; // required machines, trainers or skills
    std::int16_t storageQuestID = -1;

    // The screens from the hub to the destination, including both. Empty if there is no known path.
    std::span<const VekScreen_Type> Way() const;
    // The next screen: NotDefined for the last one, and NotReady for screens outside the path.
    VekScreen_Type GetNextScreenType(VekScreen_Type screen) const;
    std::string ToString() const;
};

}
