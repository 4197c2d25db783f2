#pragma once

#include "base/core/DateTime.h"
#include "base/core/Delegate.h"

namespace tolvex {

// Lets time pass for developers. The server decides who may do this.
class AccountAging {
public:
    // Makes the player's account a day older, including that day's events; then the game reloads.
    static void LetADayPass();
    // Advances only the time of the world and the game.
    static void Proceed(TimeSpan time, const Delegate<>& done);
};

}
