#pragma once

#include "base/core/Delegate.h"

namespace tolvex {

class DiskReporting {
public:
    // Tells the player once when so many megabytes, and some more, are not free. He goes on in any case: `callback` runs
    // at once or when he has read it.
    static void CheckEnoughStorageSpace(int spaceInMB, const Delegate<>& callback);
};

}
