#pragma once

#include <string>
#include <string_view>

namespace tolvex {

// The alphabet with "+" and "/", padded with "=". Bytes are held in strings.
namespace Base64 {

std::string Encode(std::string_view bytes);
// Blanks and line breaks are skipped; anything else that does not belong throws a FormatError.
std::string Decode(std::string_view text);

}

// The alphabet that can stand in addresses, with "-" and "_" and without padding.
namespace Base64Url {

std::string Encode(std::string_view arg);
std::string ToBase64(std::string_view arg);
std::string Decode(std::string_view arg);

}

}
