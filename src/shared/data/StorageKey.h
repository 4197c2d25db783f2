#pragma once

#include "shared/enums/StorageKeyType.h"

#include <functional>
#include <string>
#include <string_view>

namespace tolvex {

// The address of a record in the static data: the table's id in the lowest byte, followed by the row's inner key. It
// can be converted to bytes or a number; given bytes are kept unchanged, including trailing zeros.
class StorageKey {
public:
    StorageKey() = default;
    explicit StorageKey(std::int64_t key) : bytes(KeyToBytes(key)) {}
    explicit StorageKey(std::string bytes) : bytes(std::move(bytes)) {}
    StorageKey(StorageKeyType table, std::string_view innerBytes)
        : bytes(std::string(1, static_cast<char>(table)).append(innerBytes)) {}
    StorageKey(const StorageKey& key, std::string_view further) : bytes(key.bytes + std::string(further)) {}

    const std::string& Bytes() const { return bytes; }
    // Throws when the key has more than 8 bytes.
    std::int64_t Key() const { return BytesToKey(bytes); }

    std::string ToText() const { return std::to_string(Key()); }
    // "Key = 1282, bytes=[2, 5]"
    std::string ToStringFull() const;

    // Little-endian, without trailing zeros.
    static std::string KeyToBytes(std::int64_t key);
    static std::int64_t BytesToKey(std::string_view bytes);

    friend bool operator==(const StorageKey& a, const StorageKey& b) { return a.Key() == b.Key(); }

private:
    std::string bytes;
};

// The key of one language's text for one column of a row.
StorageKey LocalizedStorageKey(const StorageKey& key, std::string_view languageCode, std::uint8_t propertyIndex);

}

template<>
struct std::hash<tolvex::StorageKey> {
    std::size_t operator()(const tolvex::StorageKey& key) const { return std::hash<std::int64_t>()(key.Key()); }
};
