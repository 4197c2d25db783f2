#pragma once

#include "base/core/Enumeration.h"

#include <string>
#include <string_view>

namespace tolvex {

ENUMERATION(HashingAlgorithm, std::int32_t, MD5 = 0, RIPEMD160 = 1, SHA1 = 2, SHA256 = 3, SHA384 = 4, SHA512 = 5);

// Digests are bytes in a string.
namespace Hashing {

// For comparing content. For secrets, use a salt.
std::string CalculateDigest(HashingAlgorithm algorithm, std::string_view message);
// The digest of the salt followed by the message.
std::string CalculateHash(HashingAlgorithm algorithm, std::string_view message, std::string_view salt);
// Two lower-case hexadecimal digits for each byte.
std::string ToHex(std::string_view bytes);
// Always takes the same time, so that it doesn't reveal how many bytes are equal.
bool CompareHashSecurely(std::string_view hash1, std::string_view hash2);

}

}
