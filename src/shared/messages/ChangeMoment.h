#pragma once

#include <cstdint>

namespace tolvex {

// The code of the change set's time, in ticks of the server's clock. Responses may arrive in a different order, and a
// lost one is sent again unchanged.
inline constexpr std::uint8_t ChangeMoment = 4;
// The code of the player whose data has changed. The game may receive changes for another one while players log in or
// out.
inline constexpr std::uint8_t ChangedPlayer = 30;

}
