#pragma once

#include "base/core/RandomGenerator.h"
#include "shared/messages/FighterRecords.h"

namespace tolvex::server {

// Creates the looks and names of all fighters that players haven't created themselves.
namespace People {

struct Wanted {
    std::uint8_t weightClass = 0;
    std::uint8_t nationality = 0; // 0 for any
    std::int32_t shorts = 0;      // 0 for any; the gloves match them
    bool isRecruit = false;       // wears nothing for credits, since the player keeps the clothes
};

// A random fighter: name, home, body, looks. The same random values give the same fighter.
Record<FighterInfoDTO> Invent(RandomGenerator& random, const Wanted& wanted);

// Large countries are more likely.
std::uint8_t DrawNationality(RandomGenerator& random);
// 0 for a country without cities.
std::int16_t DrawCity(RandomGenerator& random, std::uint8_t nationality);

}

}
