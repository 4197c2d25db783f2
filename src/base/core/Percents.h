#pragma once

#include <string>
#include <string_view>

namespace tolvex {

// Percent-encodes a part of a URL.
std::string EncodePercents(std::string_view text);

}
