#pragma once

#include "server/tables/Fighter.h"

#include <memory>

namespace tolvex::server {

// Fighters without a manager: the story characters, the hundred campaign opponents in each weight class, and the team
// bosses. Each is always the same and is only saved once a fight has changed them.
namespace Opponents {

constexpr int stages = 100; // of the campaign

std::int64_t OnLadder(std::uint8_t weightClass, int stage);
std::int64_t Boss(std::uint8_t weightClass, int stage);

// Creates a fighter of this level. `bent` is how much they follow their style.
Fighter Invent(FighterRole role, Record<FighterInfoDTO> info, std::uint8_t style, double level, double bent);

// Null for any other id.
std::shared_ptr<Fighter> Make(std::int64_t id);
// Updates a saved fighter to the current tables. The record of fights stays.
void Renew(Fighter& fighter);

}

}
