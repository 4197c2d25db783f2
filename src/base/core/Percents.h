#pragma once

#include <string>
#include <string_view>

namespace tolvex {

// For a part of an address, in which only few letters may stand as they are.
std::string EncodePercents(std::string_view text);

}
