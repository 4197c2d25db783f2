#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace tolvex {

// What happens to a part that is no number. An empty one is always left out.
enum class NoNumbers { Refused, LeftOut };

// The numbers between commas, each once, where it first stands. Throws for a part that is refused.
std::vector<std::int32_t> DistinctNumbers(std::string_view text, NoNumbers noNumbers);

}
