/*
 * Computes digests with OpenSSL, writes them as hexadecimal text and compares them. CalculateHash
 * puts the salt in front of the message and leaves the rest to CalculateDigest, which gets the
 * method from DigestOf. Unsupported algorithms, blank salts and failed computations throw, so a
 * returned digest is always complete.
 */
#include "base/core/Hashing.h"

#include "base/core/Errors.h"
#include "base/core/Format.h"
#include "base/core/Text.h"

#include <openssl/evp.h>

namespace tolvex {

namespace {

const EVP_MD* DigestOf(HashingAlgorithm algorithm) {
    switch (algorithm) {
    case HashingAlgorithm::MD5:
        return EVP_md5();
    case HashingAlgorithm::RIPEMD160:
        throw NotImplementedError("RIPEMD160 is not implemented. Its use is advised against.");
    case HashingAlgorithm::SHA1:
        return EVP_sha1();
    case HashingAlgorithm::SHA256:
        return EVP_sha256();
    case HashingAlgorithm::SHA384:
        return EVP_sha384();
    case HashingAlgorithm::SHA512:
        return EVP_sha512();
    }
    // Reached by a number cast to the enumeration that matches none of its members, such as 9.
    throw Error(Format("{0} is not a valid value for parameter \"{1}\"", algorithm, "algorithm"));
}

}

std::string Hashing::CalculateDigest(HashingAlgorithm algorithm, std::string_view message) {
    const EVP_MD* const digest = DigestOf(algorithm);
    unsigned char bytes[EVP_MAX_MD_SIZE];
    unsigned length = 0;
    if (EVP_Digest(message.data(), message.size(), bytes, &length, digest, nullptr) != 1)
        throw Error("The digest could not be computed.");
    // The length is passed because a digest may contain zero bytes, which would otherwise end the
    // string early.
    return {reinterpret_cast<const char*>(bytes), length};
}

std::string Hashing::CalculateHash(HashingAlgorithm algorithm, std::string_view message, std::string_view salt) {
    if (Text::IsBlank(salt)) throw ArgumentError("salt", "salt must not be null and contain more than whitespace");
    return CalculateDigest(algorithm, std::string(salt) + std::string(message));
}

std::string Hashing::ToHex(std::string_view bytes) {
    constexpr std::string_view digits = "0123456789abcdef";
    std::string text;
    for (const char byte : bytes) {
        // A char may be negative, and without the cast the index would be too. The byte 0xAF gives
        // 10 and 15, so "af".
        text += digits[static_cast<unsigned char>(byte) >> 4];
        text += digits[static_cast<unsigned char>(byte) & 15];
    }
    return text;
}

bool Hashing::CompareHashSecurely(std::string_view hash1, std::string_view hash2) {
    // Different lengths already set a bit here, so a hash never equals its own beginning. The loop
    // only adds bits and has no early exit, so the place of the first difference doesn't change
    // its number of rounds.
    std::size_t difference = hash1.size() ^ hash2.size();
    for (std::size_t i = 0; i < hash1.size() && i < hash2.size(); ++i)
        difference |= static_cast<unsigned char>(hash1[i] ^ hash2[i]);
    return difference == 0;
}

}
