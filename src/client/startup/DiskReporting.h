#pragma once

#include "base/core/Delegate.h"
#include "base/engine/Routine.h"

namespace tolvex {

class DiskReporting {
public:
    // Warns the player once when less than `spaceInMB` plus a margin is free, and each time when the disk is full. The
    // game continues in any case: `callback` runs at once or after the player has closed the message.
    static void CheckEnoughStorageSpace(int spaceInMB, const Delegate<>& callback);
    // Nothing more can be saved.
    static bool IsFull();
    // Warns the player when the disk fills up during the game.
    static Routine Watch();
};

}
