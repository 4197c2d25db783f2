#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace tolvex {

// The records of the static data, indexed by their keys as numbers and stored in one block of bytes.
class StorageData {
public:
    struct Entry {
        std::int64_t key;
        std::uint32_t begin;
        std::uint32_t size;
    };

    StorageData() = default;
    // Throws when two entries have the same key or one lies outside the bytes.
    StorageData(std::string bytes, std::vector<Entry> entries);

    std::size_t Size() const { return entries.size(); }
    bool Empty() const { return entries.empty(); }

    // The number of records of a table.
    std::size_t CountOf(std::uint8_t table) const { return counts[table]; }

    // Returns an empty record for an unknown key.
    std::string_view Find(std::int64_t key) const;
    // Sorted by key.
    const std::vector<Entry>& Entries() const { return entries; }
    std::string_view Record(const Entry& entry) const {
        return std::string_view(bytes).substr(entry.begin, entry.size);
    }

private:
    std::string bytes;
    std::vector<Entry> entries;
    std::array<std::uint32_t, 256> counts{};
};

}
