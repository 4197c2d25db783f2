#pragma once

#include <cstdint>

namespace tolvex {

// Lets an account grow older, with all that the days between bring; then the game begins anew. The server decides who may.
//   AccountAging::AgeAccount(user->Created - 86390, true);
class AccountAging {
public:
    static void AgeAccount(std::int32_t newBirthDate, bool forceNewDay);
    // For the player's own.
    static void LetADayPass();
};

}
