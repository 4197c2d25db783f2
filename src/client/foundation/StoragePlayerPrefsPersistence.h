#pragma once

#include "shared/data/StorageKey.h"

#include <optional>
#include <vector>

namespace tolvex {

// Keeps single records of static data among the device's preferences, apart from the data that is in use.
class StoragePlayerPrefsPersistence {
public:
    // The number forms of the keys that have records, in the order in which they were first saved.
    static std::vector<std::int64_t> KeyIds();

    static std::optional<std::string> LoadKey(const StorageKey& key);
    static void SaveKey(const StorageKey& key, std::string_view record);
    static void Remove(const StorageKey& key);
    static void Clear();
};

}
