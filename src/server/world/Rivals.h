#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace tolvex::server {

class Transaction;
struct Fighter;

// Fighters of server-made managers with the most similar skill points, the nearest first. `busy` is a query for ids to
// leave out. Weight class 0 means any.
std::vector<const Fighter*> RivalsNear(Transaction& tx, std::uint8_t weightClass, std::int32_t strength,
                                       std::string_view busy, std::int64_t onEachSide = 24);

}
