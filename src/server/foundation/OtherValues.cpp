/*
 * Builds a copy of the static data in which some cells have other values. The outer loop resolves
 * tables and rows to storage keys and collects each changed record; then all records, old or
 * changed, are joined into a new blob in their former order. The input stays untouched, and any
 * error leaves no result.
 */
#include "server/foundation/OtherValues.h"

#include "base/core/Errors.h"
#include "shared/data/GridStorageItem.h"
#include "shared/data/RecordLayout.h"
#include "shared/data/StorageBlob.h"

#include <map>

namespace tolvex::server {

namespace {

std::string Change(const GridClass& grid, std::string_view record, const Json& cells) {
    RecordReader reader(record);
    RecordWriter writer;
    const RecordLayout layout(grid.Row());
    void* const row = grid.Row().Create();
    layout.Decode(reader, row);
    std::string fault;
    for (const auto& [name, value] : cells.Members()) {
        const Member* column = grid.Row().Find(name);
        // Parse writes the new value straight into the decoded row. A fault is only noted here and
        // thrown after Destroy, because `row` is a raw pointer; of several faults, the last is
        // named.
        if (!column || !ColumnCodec::Parse(*column->type, value.AsText(), column->In(row))) fault = name;
    }
    layout.Encode(row, writer);
    grid.Row().Destroy(row);
    if (!fault.empty()) throw FormatError(std::string(grid.Name) + " has no such " + fault + ".");
    return writer.Take();
}

}

std::string WithOtherValues(const std::string& data, const Json& values) {
    const StorageData before = StorageBlob::Read(data);
    std::map<std::int64_t, std::string> changed;
    for (const auto& [table, rows] : values.Members()) {
        const auto type = Enumeration::Parse<StorageKeyType>(table);
        const GridClass* grid = type ? GridClass::Find(*type) : nullptr;
        if (!grid) throw FormatError("There is no table " + table + ".");
        const auto form = grid->Create();
        for (const auto& [row, cells] : rows.Members()) {
            const std::int64_t key = form->GetStorageKey(row).Key();
            // An empty record means that the key doesn't exist: rows can be changed, but not
            // added.
            if (before.Find(key).empty()) throw FormatError(table + " has no row " + row + ".");
            changed[key] = Change(*grid, before.Find(key), cells);
        }
    }
    std::string bytes;
    std::vector<StorageData::Entry> entries;
    for (const StorageData::Entry& entry : before.Entries()) {
        const auto other = changed.find(entry.key);
        const std::string_view record = other == changed.end() ? before.Record(entry) : std::string_view(other->second);
        // The offset is the size before the record is appended, so records of 10 and 6 bytes start
        // at 0 and 10. Offsets must be computed anew, since a changed record can differ in length.
        entries.push_back(
            {entry.key, static_cast<std::uint32_t>(bytes.size()), static_cast<std::uint32_t>(record.size())});
        bytes += record;
    }
    return StorageBlob::Write(StorageData(std::move(bytes), std::move(entries)));
}

}
