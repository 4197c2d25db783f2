#pragma once

#include <cstdint>
#include <map>
#include <vector>

namespace tolvex {

// A fighter may leave a weight class in which his manager has the most, for one of those in which he has the fewest. Men and
// women are counted apart.
namespace WeightClassHelper {

using Amounts = std::map<std::uint8_t, std::int32_t>; // of fighters, by weight class

bool IsMostPopulated(const Amounts& amounts, std::uint8_t weightClass);
bool IsLeastPopulated(const Amounts& amounts, std::uint8_t weightClass);
// All others of the same sex.
std::vector<std::uint8_t> OthersOf(std::uint8_t weightClass);

}

}
