#pragma once

#include "shared/data/StorageKey.h"

#include <optional>
#include <vector>

namespace tolvex {

// Stores single records of static data in the device's preferences, separate from the data in use.
class StoragePlayerPrefsPersistence {
public:
    // The numeric ids of the stored keys, in the order in which they were first saved.
    static std::vector<std::int64_t> KeyIds();

    static std::optional<std::string> LoadKey(const StorageKey& key);
    static void SaveKey(const StorageKey& key, std::string_view record);
    static void Remove(const StorageKey& key);
    static void Clear();
};

}
