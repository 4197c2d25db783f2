#pragma once

#include <cstddef>
#include <string>
#include <string_view>

namespace tolvex {

enum class Packing { None, Gzip, Brotli };

// Parses a Content-Encoding header: "br", "gzip" or anything else. Returns the first known one of several.
Packing PackingOf(std::string_view contentEncoding);
std::string_view NameOf(Packing packing);

// Throws if the data are invalid, incomplete or larger than `limit`.
std::string Unpack(std::string_view bytes, Packing packing, std::size_t limit = std::size_t{1} << 30);

// `effort` is from 1 (fast) to 9 (small).
std::string Pack(std::string_view bytes, Packing packing, int effort = 5);

}
