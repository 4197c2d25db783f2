#pragma once

#include "client/gym/GymBoughtItem.h"

namespace tolvex {

// The player's way from one tier of an item to the next. One item at a time is upgraded.
class ItemUpgradeController {
public:
    // Tells the player when it is another one's turn.
    static bool CheckIfNoneIsUpgraded();
    // Asks the player for what is missing, or the server for the upgrade; ends by calling `done`.
    static void UpgradeItem(const GymBoughtItem& item, const Delegate<>& done);
    // Pays for the time that is left, after the player has agreed. Tells whether the item can be used now.
    static void FinishUpgrading(const GymItemPointer& item, const Delegate<bool>& done,
                                const std::string& question = {});
    static void CollectFinishedUpgrading(std::int64_t boughtId, const Delegate<bool>& done);
};

}
