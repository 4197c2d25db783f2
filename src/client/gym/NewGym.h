#pragma once

#include <cstdint>

namespace tolvex {

// Preference key: all items have been checked against the current gym. Cleared when the player moves.
inline constexpr const char* FurnitureCheckedKey = "UnputGymItemsChecked";

// The player has bought a new gym and moved.
struct NewGym {
    std::uint8_t From = 0;
    std::uint8_t To = 0;
    std::uint8_t HighestTierBefore = 0; // among all owned gyms
};

}
