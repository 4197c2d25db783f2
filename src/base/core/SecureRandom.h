#pragma once

#include <cstddef>
#include <string>

namespace tolvex {

// Secure random data for keys and secrets. Throws an Error if the system can't provide them.
namespace SecureRandom {

std::string Bytes(std::size_t count);
// Two hexadecimal digits for each byte.
std::string Hex(std::size_t count);

}

}
