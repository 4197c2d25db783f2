#pragma once

#include "client/gym/GymBoughtItem.h"

namespace tolvex {

// Upgrades items from one tier to the next, one item at a time.
class ItemUpgradeController {
public:
    // Calls `then` if no item is being upgraded, otherwise tells the player. Collects a finished upgrade first.
    static void CheckIfNoneIsUpgraded(const Delegate<>& then);
    // Tells the player what is missing, or requests the upgrade. Always calls `done`.
    static void UpgradeItem(const GymBoughtItem& item, const Delegate<>& done);
    // Asks the player and pays for the remaining time. Reports whether the item can be used now.
    static void FinishUpgrading(const GymItemPointer& item, const Delegate<bool>& done,
                                const std::string& question = {});
    static void CollectFinishedUpgrading(std::int64_t boughtId, const Delegate<bool>& done);
};

}
