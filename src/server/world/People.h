#pragma once

#include "base/core/RandomGenerator.h"
#include "shared/messages/FighterRecords.h"

namespace tolvex::server {

// All who are not a player's own idea are invented here.
namespace People {

struct Wanted {
    std::uint8_t weightClass = 0;
    std::uint8_t nationality = 0; // 0 for any
    std::int32_t shorts = 0;      // 0 for any; the gloves go with them
};

// A fighter as he might come in from the street: name, home, body, looks. The same draws make the same one.
Record<FighterInfoDTO> Invent(RandomGenerator& random, const Wanted& wanted);

// Another name of the same country.
void Rename(RandomGenerator& random, FighterInfoDTO& info);

// Large countries come more often.
std::uint8_t DrawNationality(RandomGenerator& random);
// 0 for a country without any.
std::int16_t DrawCity(RandomGenerator& random, std::uint8_t nationality);

}

}
