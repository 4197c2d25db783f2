#pragma once

#include <string>
#include <string_view>

namespace tolvex {

// Base64 with "+" and "/", padded with "=". Bytes are stored in strings.
namespace Base64 {

std::string Encode(std::string_view bytes);
// Skips spaces and line breaks; throws a FormatError for other invalid characters.
std::string Decode(std::string_view text);

}

// Base64 for URLs, with "-" and "_" and without padding.
namespace Base64Url {

std::string Encode(std::string_view arg);
std::string ToBase64(std::string_view arg);
std::string Decode(std::string_view arg);

}

}
