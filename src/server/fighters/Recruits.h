#pragma once

#include "server/foundation/Player.h"
#include "server/tables/Fighter.h"

namespace tolvex::server {

namespace Recruits {

// Adds a new fighter to the player's gym, with these fight skills and `statPoints` in each base stat. The style sets
// the first game plan; 0 for none.
Fighter& Sign(Player& player, Record<FighterInfoDTO> info, OrderedMap<std::uint8_t, std::int32_t> skills,
              std::uint8_t style, std::int32_t statPoints = 10);

}

}
