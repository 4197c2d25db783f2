#pragma once

#include <cstddef>
#include <string>

namespace tolvex {

// What nobody can guess, for keys and secrets. Throws an Error when the system has none to give.
namespace SecureRandom {

std::string Bytes(std::size_t count);
// Two hexadecimal digits a byte.
std::string Hex(std::size_t count);

}

}
