#pragma once

#include "base/core/Delegate.h"
#include "base/engine/Routine.h"

namespace tolvex {

class DiskReporting {
public:
    // Tells the player once when so many megabytes, and some more, are not free, and each time when there is no room at
    // all. He goes on in any case: `callback` runs at once or when he has read it.
    static void CheckEnoughStorageSpace(int spaceInMB, const Delegate<>& callback);
    // Nothing more can be kept.
    static bool IsFull();
    // Tells him when the disk fills up while he plays.
    static Routine Watch();
};

}
