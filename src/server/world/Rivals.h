#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace tolvex::server {

class Transaction;
struct Fighter;

// Fighters of managers whom the server made up: those nearest to a strength in skill points, the nearest first. `busy` is a
// query for the ids of those who have no time. Weight class 0 is any.
std::vector<const Fighter*> RivalsNear(Transaction& work, std::uint8_t weightClass, std::int32_t strength,
                                       std::string_view busy, std::int64_t onEachSide = 24);

}
