/*
 * Sorts the entries once, so that Find can use a binary search and duplicate keys lie side by
 * side, where one pass detects them.
 */
#include "shared/data/StorageData.h"

#include "base/core/Errors.h"

#include <algorithm>

namespace tolvex {

StorageData::StorageData(std::string allBytes, std::vector<Entry> allEntries)
    : bytes(std::move(allBytes)), entries(std::move(allEntries)) {
    std::ranges::sort(entries, {}, &Entry::key);
    const auto twice = std::ranges::adjacent_find(entries, {}, &Entry::key);
    if (twice != entries.end())
        throw FormatError("The static data has two records for the key " + std::to_string(twice->key) + ".");
    for (const Entry& entry : entries) {
        // Added in 64 bits, as a 32-bit sum could wrap and pass.
        if (std::uint64_t{entry.begin} + entry.size > bytes.size())
            throw FormatError("A record of the static data lies outside its bytes.");
        // The lowest byte of a key is its table: 0x0305 counts for table 5.
        ++counts[static_cast<std::uint8_t>(entry.key)];
    }
}

std::string_view StorageData::Find(std::int64_t key) const {
    const auto found = std::ranges::lower_bound(entries, key, {}, &Entry::key);
    return found != entries.end() && found->key == key ? Record(*found) : std::string_view();
}

}
