#pragma once

#include "server/Player.h"

#include <string>
#include <vector>

namespace tolvex::server {

// What a player may make of a fighter. Each throws a Refusal for what he may not.
namespace Looks {

// `fighterId` is his who may have that name already.
void CheckName(Player& player, const std::string& first, const std::string& last, std::int64_t fighterId = 0);
// He wears his own, what everybody has and what the player has unlocked.
void CheckClothes(Player& player, const std::vector<std::int32_t>& worn, const std::vector<std::int32_t>& own);
std::uint8_t NationOf(std::int16_t cityId);

}

}
