#pragma once

#include <cstddef>
#include <string>
#include <string_view>

namespace tolvex {

enum class Packing { None, Gzip, Brotli };

// What a Content-Encoding header says: "br", "gzip" or anything else. Of several, the first that we know.
Packing PackingOf(std::string_view contentEncoding);
std::string_view NameOf(Packing packing);

// Throws when the bytes are no such stream, end too early or hold more than `limit`.
std::string Unpack(std::string_view bytes, Packing packing, std::size_t limit = std::size_t{1} << 30);

// `effort` from 1, quick, to 9, small.
std::string Pack(std::string_view bytes, Packing packing, int effort = 5);

}
