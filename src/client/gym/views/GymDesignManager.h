#pragma once

#include "base/core/Delegate.h"
#include "shared/messages/Gym.h"

#include <vector>

namespace tolvex {

class GymItem;

// The difference between the gym as the player has furnished it and as the server knows it.
class GymDesignManager {
public:
    static bool HasItemsChanged();
    // Takes off what has gone, then puts what has moved. Hears true when the player's state holds all of it, and at once if
    // there was nothing to do.
    static void SaveGymItemsPosition(const Delegate<bool>& done);

    // Whether a way leads to it from the door.
    static bool IsReachable(const GymItem& item);

private:
    struct Changes {
        std::vector<PutGymItemDTO> moved;
        std::vector<std::int64_t> gone;
    };
    static Changes GetChanges();
    static void Put(const std::vector<PutGymItemDTO>& items, const Delegate<bool>& done);
};

}
