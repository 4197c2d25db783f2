/*
 * Turns record keys into numbers, bytes and log text, and builds longer keys that address one
 * language's text in one column.
 */
#include "shared/data/StorageKey.h"

#include <bit>
#include <cstring>
#include <stdexcept>

namespace tolvex {

// Throws for keys over 8 bytes, as ToText goes through Key().
std::string StorageKey::ToStringFull() const {
    std::string list;
    // Each byte is cast to unsigned first, so that 200 doesn't print as -56 where char is signed.
    for (const char byte : bytes)
        list += (list.empty() ? "" : ", ") + std::to_string(static_cast<std::uint8_t>(byte));
    return "Key = " + ToText() + ", bytes=[" + list + "]";
}

std::string StorageKey::KeyToBytes(std::int64_t key) {
    static_assert(std::endian::native == std::endian::little);
    std::string bytes(sizeof(key), '\0');
    std::memcpy(bytes.data(), &key, sizeof(key));
    // For key 0 nothing is found, and npos + 1 wraps to 0, which gives an empty string. 1282 is
    // 0x0502 and gives the bytes 2, 5.
    bytes.resize(bytes.find_last_not_of('\0') + 1);
    return bytes;
}

std::int64_t StorageKey::BytesToKey(std::string_view bytes) {
    std::int64_t key = 0;
    if (bytes.size() > sizeof(key)) throw std::length_error("Length more 8 it is " + std::to_string(bytes.size()));
    // Bytes that the input lacks stay zero, so trailing zeros don't change the number.
    if (!bytes.empty()) std::memcpy(&key, bytes.data(), bytes.size());
    return key;
}

StorageKey LocalizedStorageKey(const StorageKey& key, std::string_view languageCode, std::uint8_t propertyIndex) {
    return {key, std::string(languageCode) + static_cast<char>(propertyIndex)};
}

}
