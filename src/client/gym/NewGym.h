#pragma once

#include <cstdint>

namespace tolvex {

// The preference that says that everything has its place in the present gym. Whoever moves forgets it.
inline constexpr const char* FurnitureCheckedKey = "UnputGymItemsChecked";

// The player has bought a gym and moved.
struct NewGym {
    std::uint8_t From = 0;
    std::uint8_t To = 0;
    std::uint8_t HighestTierBefore = 0; // of all that he owned
};

}
