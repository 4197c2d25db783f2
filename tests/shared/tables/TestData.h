#pragma once

#include "base/core/DateTime.h"
#include "base/core/Process.h"
#include "shared/data/ItemIdCount.h"
#include "shared/data/Storage.h"

#include <gtest/gtest.h>

namespace tolvex {

// A few rows of some tables, as text. The first line names the key and the columns that matter, "|" stands between the
// cells, and an empty cell keeps its default:
//
//   Add<GymTierGSI>("key | MaxRoster | MemberLimit", "1 | 3 | 20", "2 | | 40");
//   AddOwn<ItemGSI>("SellPercent | SellCurrencyId", "50 | 1000");     the table's own columns, before its rows
//   Load();
class TableTest : public testing::Test {
protected:
    template<class TGrid, class... Row>
    void Add(std::string_view header, Row... rows) {
        AddRows(TGrid::Table, header, {std::string_view(rows)...});
    }
    template<class TGrid>
    void AddOwn(std::string_view header, std::string_view values) {
        own[TGrid::Table] = {std::string(header), std::string(values)};
    }
    void AddRows(StorageKeyType table, std::string_view header, const std::vector<std::string_view>& rows);
    // Replaces what was loaded before by everything added so far.
    void Load();

    // The server's clock may only be moved forward.
    static void SetServerTime(DateTime now);

    template<class TGrid>
    static std::shared_ptr<TGrid> Grid(const Cohorts& cohorts = {}) {
        return Storage::GetGrid<TGrid>(cohorts);
    }

    Process process;

private:
    std::map<StorageKeyType, std::pair<std::string, std::string>> own;
    std::map<std::int64_t, std::string> records;
};

// "1000_50,1001_5"
ItemIdCounts Items(std::string_view text);

}
