#pragma once

#include "base/core/Delegate.h"
#include "shared/messages/Gym.h"
#include "shared/rules/GymFloor.h"

#include <cstdint>
#include <map>
#include <vector>

namespace tolvex {

class GymItem;
class GymType;

// Finds and saves the differences between the player's arrangement and the server's state.
class GymDesignManager {
public:
    // The placed items, as the server knows them.
    struct Layout {
        std::uint8_t gym = 0;
        std::map<std::int64_t, GymSpot> spots;

        friend bool operator==(const Layout&, const Layout&) = default;
    };
    struct Changes {
        Layout before;
        std::vector<PutGymItemDTO> moved;
        std::vector<std::int64_t> gone;

        bool IsEmpty() const { return moved.empty() && gone.empty(); }
    };
    static Changes GetChanges();
    // Arranges the items in this way again, unless the gym was changed on another device since.
    static void Repeat(const Changes& changes);
    static bool HasItemsChanged() { return !GetChanges().IsEmpty(); }
    // Removes items first, then places moved ones. The callback receives true when the player's state contains all
    // changes, immediately if there are none.
    static void SaveGymItemsPosition(const Delegate<bool>& done);

private:
    static void Put(const std::vector<PutGymItemDTO>& items, const Delegate<bool>& done);
};

}
