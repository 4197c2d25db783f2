/*
 * Collects encoded records in one byte string, with an entry of key, offset and size for each, and
 * hands both over as StorageData. The typed overloads encode rows and end in the plain Add, so
 * calls can be chained in any mixture.
 */
#pragma once

#include "shared/data/RecordLayout.h"
#include "shared/data/StorageData.h"
#include "shared/data/StorageKey.h"

#include <initializer_list>

namespace tolvex {

// Builds static data from single records.
class Records {
public:
    Records& Add(const StorageKey& key, std::string_view record) {
        // The offset is the size before the record is appended, so the entry must be made first.
        entries.push_back(
            {key.Key(), static_cast<std::uint32_t>(bytes.size()), static_cast<std::uint32_t>(record.size())});
        bytes += record;
        return *this;
    }

    template<class TGrid>
    Records& Add(const typename TGrid::Key& key, const typename TGrid::Row& row) {
        RecordWriter writer;
        RecordLayout(Description::Of<typename TGrid::Row>()).Encode(&row, writer);
        return Add(TGrid().GetStorageKey(key), writer.Bytes());
    }

    // Adds rows that are numbered from 1, and the table's own record with their keys.
    template<class TGrid>
    Records& Add(const std::vector<typename TGrid::Row>& rows) {
        std::vector<StorageKey> keys;
        for (const auto& row : rows) {
            // The key comes from the number of keys so far, so the first row gets 1. The key type
            // must be able to hold the number of rows.
            const auto key = static_cast<typename TGrid::Key>(keys.size() + 1);
            keys.push_back(TGrid().GetStorageKey(key));
            Add<TGrid>(key, row);
        }
        // Without rows, this still stores a record for the table, with an empty list of keys.
        RecordWriter writer;
        TGrid().WriteKeys(keys, writer);
        return Add(StorageKey(static_cast<std::int64_t>(TGrid::Table)), writer.Bytes());
    }

    StorageData Data() const { return {bytes, entries}; }

private:
    std::string bytes;
    std::vector<StorageData::Entry> entries;
};

}
