/*
 * Keeps letters, digits and four marks and writes every other byte in hex, so a space becomes %20
 * and a multi-byte character several such groups.
 */
#include "base/core/Percents.h"

#include "base/core/Hashing.h"

#include <cctype>

namespace tolvex {

std::string EncodePercents(std::string_view text) {
    constexpr std::string_view plain = "-._~";
    std::string encoded;
    for (const char& c : text) {
        // The cast matters: isalnum must not get a negative char.
        const bool isPlain = std::isalnum(static_cast<unsigned char>(c)) || plain.find(c) != std::string_view::npos;
        encoded += isPlain ? std::string(1, c) : "%" + Hashing::ToHex({&c, 1});
    }
    return encoded;
}

}
