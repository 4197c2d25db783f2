#include "base/core/SecureRandom.h"

#include "base/core/Errors.h"

#include <openssl/rand.h>

namespace tolvex {

std::string SecureRandom::Bytes(std::size_t count) {
    std::string bytes(count, '\0');
    if (RAND_bytes(reinterpret_cast<unsigned char*>(bytes.data()), static_cast<int>(count)) != 1)
        throw Error("The system gives no random numbers.");
    return bytes;
}

std::string SecureRandom::Hex(std::size_t count) {
    constexpr std::string_view digits = "0123456789abcdef";
    std::string text;
    for (const char byte : Bytes(count)) {
        text += digits[static_cast<unsigned char>(byte) >> 4];
        text += digits[static_cast<unsigned char>(byte) & 15];
    }
    return text;
}

}
