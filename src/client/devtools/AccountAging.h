#pragma once

#include "base/core/DateTime.h"
#include "base/core/Delegate.h"

namespace tolvex {

// Makes an account older, including all events of the days between; then the game reloads. The server decides who may
// do this.
//   AccountAging::AgeAccount(user->Created - 86390, true);
class AccountAging {
public:
    static void AgeAccount(std::int32_t newBirthDate, bool forceNewDay);
    // For the player's own account.
    static void LetADayPass();
    // Advances only the time of the world and the game.
    static void Proceed(TimeSpan time, const Delegate<>& done);
};

}
