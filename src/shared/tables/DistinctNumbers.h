#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace tolvex {

// How to handle parts that are not numbers. Empty parts are always ignored.
enum class NoNumbers { Refused, LeftOut };

// The distinct numbers of a comma-separated list, in order of first appearance. Throws for a part that is refused.
std::vector<std::int32_t> DistinctNumbers(std::string_view text, NoNumbers noNumbers);

}
