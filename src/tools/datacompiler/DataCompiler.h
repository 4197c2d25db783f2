#pragma once

#include "base/core/Csv.h"
#include "shared/data/GridStorageItem.h"
#include "shared/data/StorageData.h"

#include <filesystem>
#include <map>
#include <set>

namespace tolvex {

// Compiles the design tables into the records that client and server read, using the same descriptions. See
// docs/static-data.md for the format of the tables.
class DataCompiler {
public:
    // The folders of the tables and of the English texts.
    DataCompiler(std::filesystem::path tables, const std::filesystem::path& texts);

    // Returns nothing when there are errors.
    StorageData Compile();

    // "GymTiers.csv:12:5: Price: description of the error"
    const std::vector<std::string>& Faults() const { return faults; }
    // Tables without a file; they have no rows.
    const std::vector<std::string>& Missing() const { return missing; }

private:
    // A row's key and its position in the source.
    struct Source {
        std::string file;
        Csv::Cell key;
    };
    struct Table {
        const GridClass* grid;
        std::vector<Source> rows;
    };

    void CompileTable(const GridClass& grid);
    std::vector<StorageKey> CompileRows(const GridClass& grid, const std::string& file);
    void CompileOwnRecord(const GridClass& grid, const std::string& file, std::span<const StorageKey> keys);
    void CheckNames();
    void CheckRows(const StorageData& data);
    void CheckOverrides(const StorageImplementation& loaded);

    std::vector<Csv::Row> ReadTable(const std::string& file);
    void ReadColumns(const Csv::Row& header, const Csv::Row& row, std::size_t first, const std::string& file,
                     const Description& description, void* record);
    // Whether the header contains every column exactly once and nothing else.
    bool CheckHeader(const std::vector<Csv::Row>& rows, std::size_t first, const std::string& file,
                     const Description& description);
    void AddRecord(const StorageKey& key, std::string_view record);
    void AddFault(const std::string& file, const Csv::Cell& cell, const std::string& fault);

    std::filesystem::path folder;
    std::set<std::string, std::less<>> terms;
    std::vector<Table> tables;
    std::set<std::string> knownFiles;
    std::string bytes;
    std::vector<StorageData::Entry> entries;
    std::vector<std::string> faults;
    std::vector<std::string> missing;
};

}
