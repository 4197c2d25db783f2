/*
 * Turns short lines of text into storage records, so that a test can work with a few rows instead
 * of the whole game data. AddOwn keeps a table's own values, AddRows encodes the rows and the
 * table itself into `records`, and Load joins these into one block of bytes with an index and
 * makes it the current Storage. TableTest combines this with a Process, and its Grid reads the
 * loaded tables back. The order of calls is therefore AddOwn, Add, Load, Grid.
 */
#pragma once

#include "base/core/CustomDate.h"
#include "base/core/Process.h"
#include "base/core/Text.h"
#include "shared/data/ItemIdCount.h"
#include "shared/data/RecordLayout.h"
#include "shared/data/Storage.h"

#include <gtest/gtest.h>

namespace tolvex {

// Creates tables with a few rows from text. The first line contains the key and the required columns, "|" separates the
// cells, and an empty cell keeps its default:
//
//   Add<GymTierGSI>("key | MaxRoster | MemberLimit", "1 | 3 | 20", "2 | | 40");
//   AddOwn<ItemGSI>("SellPercent | SellCurrencyId", "50 | 1000");     the table's own columns, before its rows
//   Load();
class TestTables {
public:
    template<class TGrid, class... Row>
    void Add(std::string_view header, Row... rows) {
        AddRows(TGrid::Table, header, {std::string_view(rows)...});
    }
    template<class TGrid>
    void AddOwn(std::string_view header, std::string_view values) {
        // This is only kept here. AddRows reads it when it encodes the table, so a call after the
        // table's Add comes too late.
        own[TGrid::Table] = {std::string(header), std::string(values)};
    }
    void AddRows(StorageKeyType table, std::string_view header, const std::vector<std::string_view>& rows);
    // Replaces the previously loaded data with everything added so far.
    void Load();

private:
    std::map<StorageKeyType, std::pair<std::string, std::string>> own;
    // Holds encoded rows under their storage keys and encoded tables under their table numbers,
    // because one index covers both.
    std::map<std::int64_t, std::string> records;
};

// For tests without a World, which would create its own Process.
class TableTest : public testing::Test, protected TestTables {
protected:
    // The server's clock can only be moved forward.
    static void SetServerTime(DateTime now);

    template<class TGrid>
    static std::shared_ptr<TGrid> Grid(const Cohorts& cohorts = {}) {
        return Storage::GetGrid<TGrid>(cohorts);
    }

    Process process;
};

// The first name may be missing from the description, because the key is no column; any other
// unknown name throws. An empty cell is skipped and leaves what the record already holds: with
// "key | MaxRoster | MemberLimit" and "2 | | 40", only MemberLimit is written.
inline void ReadCells(const Description& description, std::string_view header, std::string_view row, void* record) {
    const auto names = Text::Split(header, '|');
    const auto cells = Text::Split(row, '|');
    if (names.size() != cells.size()) throw std::logic_error("Cells and columns differ: " + std::string(row));
    for (std::size_t i = 0; i < names.size(); ++i) {
        const std::string_view cell = Text::Trim(cells[i]);
        const Member* const column = description.Find(Text::Trim(names[i]));
        if (!column && i > 0) throw std::logic_error("There is no column " + std::string(names[i]));
        if (column && !cell.empty() && !ColumnCodec::Parse(*column->type, cell, column->In(record)))
            throw std::logic_error("This is no cell of " + std::string(column->name) + ": " + std::string(cell));
    }
}

// All rows of a table belong in one call, because a second call replaces the table's record and
// with it the list of keys.
inline void TestTables::AddRows(StorageKeyType table, std::string_view header,
                                const std::vector<std::string_view>& rows) {
    const GridClass& grid = *GridClass::Find(table);
    const auto form = grid.Create();
    std::vector<StorageKey> keys;
    for (const std::string_view row : rows) {
        // The key is the text before the first "|", or the whole row if it has only one cell.
        keys.push_back(form->GetStorageKey(Text::Trim(row.substr(0, row.find('|')))));
        void* const record = grid.Row().Create();
        ReadCells(grid.Row(), header, row, record);
        RecordWriter writer;
        RecordLayout(grid.Row()).Encode(record, writer);
        grid.Row().Destroy(record);
        records[keys.back().Key()] = writer.Take();
    }

    RecordWriter writer;
    form->WriteKeys(keys, writer);
    if (const Description* const columns = grid.OwnColumns()) {
        const auto& [names, values] = own[table];
        if (!names.empty()) ReadCells(*columns, names, values, grid.Object(*form));
        RecordLayout(*columns).Encode(grid.Object(*form), writer);
    }
    records[static_cast<std::int64_t>(table)] = writer.Take();
}

inline void TestTables::Load() {
    std::string bytes;
    std::vector<StorageData::Entry> entries;
    for (const auto& [key, record] : records) {
        // The offset is the length so far, so the entry must be made before the bytes are
        // appended: records of 5 and 3 bytes get the offsets 0 and 5.
        entries.push_back({key, static_cast<std::uint32_t>(bytes.size()), static_cast<std::uint32_t>(record.size())});
        bytes += record;
    }
    Storage::Set(StorageImplementation::Load({std::move(bytes), std::move(entries)}));
}

inline void TableTest::SetServerTime(DateTime now) {
    CustomDate::UpdateServerTime(now);
}

// "1000_50,1001_5"
inline ItemIdCounts Items(std::string_view text) {
    return ItemIdCountArrayExt::ToItemIdCount(text).value();
}

}
