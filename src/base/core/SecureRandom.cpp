/*
 * Fills a string from OpenSSL's random generator and throws unless it reports success, so callers
 * don't get the zeros the string starts with. The hexadecimal form inherits this.
 */
#include "base/core/SecureRandom.h"

#include "base/core/Errors.h"
#include "base/core/Hashing.h"

#include <openssl/rand.h>

namespace tolvex {

std::string SecureRandom::Bytes(std::size_t count) {
    std::string bytes(count, '\0');
    if (RAND_bytes(reinterpret_cast<unsigned char*>(bytes.data()), static_cast<int>(count)) != 1)
        throw Error("The system could not create random numbers.");
    return bytes;
}

std::string SecureRandom::Hex(std::size_t count) {
    return Hashing::ToHex(Bytes(count));
}

}
