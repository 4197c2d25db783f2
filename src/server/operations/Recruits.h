#pragma once

#include "server/Player.h"
#include "server/tables/Fighter.h"

namespace tolvex::server {

namespace Recruits {

// Somebody new in the player's gym, with these points in his fight skills and so many in each stat of his body. The
// style, 0 for none, gives him his first game plan.
Fighter& Sign(Player& player, Record<FighterInfoDTO> info, OrderedMap<std::uint8_t, std::int32_t> skills,
              std::uint8_t style, std::int32_t statPoints = 10);

}

}
