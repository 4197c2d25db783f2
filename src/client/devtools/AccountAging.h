#pragma once

#include "base/core/DateTime.h"
#include "base/core/Delegate.h"

namespace tolvex {

// Lets an account grow older, with all that the days between bring; then the game begins anew. The server decides who may.
//   AccountAging::AgeAccount(user->Created - 86390, true);
class AccountAging {
public:
    static void AgeAccount(std::int32_t newBirthDate, bool forceNewDay);
    // For the player's own.
    static void LetADayPass();
    // The world's time alone goes on, and the game with it.
    static void Proceed(TimeSpan time, const Delegate<>& done);
};

}
