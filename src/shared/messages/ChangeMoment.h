#pragma once

#include <cstdint>

namespace tolvex {

// Beside the members of a change set: when the server made it, in ticks of its clock. Answers may overtake each other, and a
// lost one is sent again as it was.
inline constexpr std::uint8_t ChangeMoment = 4;

}
