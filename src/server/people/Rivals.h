#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace tolvex::server {

class Transaction;
struct Fighter;

// All skill points of a fighter, also those that wait to be handed out. Opponents are chosen by this number: otherwise a
// player could reset a strong fighter's skills, find weak opponents, and hand the points out again before the fight.
std::int32_t StrengthOf(const Fighter& fighter);

// Fighters of server-made managers with the most similar skill points, the nearest first. `busy` is a query for ids to
// leave out. Weight class 0 means any.
std::vector<const Fighter*> RivalsNear(Transaction& tx, std::uint8_t weightClass, std::int32_t strength,
                                       std::string_view busy, std::int64_t onEachSide = 24);

}
