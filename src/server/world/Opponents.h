#pragma once

#include "server/tables/Fighter.h"

#include <memory>

namespace tolvex::server {

// Fighters without a manager: the characters of the story, the hundred steps of the ladder in each weight class, and the
// bosses that whole teams fight. Each is always the same, and lies in the store only once a fight has changed him.
namespace Opponents {

constexpr int stages = 100; // of the ladder

std::int64_t OnLadder(std::uint8_t weightClass, int stage);
std::int64_t Boss(std::uint8_t weightClass, int stage);

// Somebody who has come so far, and is bent so much on his style.
Fighter Invent(FighterRole role, Record<FighterInfoDTO> info, std::uint8_t style, double level, double bent);

// Null for an id that is none of theirs.
std::shared_ptr<Fighter> Make(std::int64_t id);

}

}
