#pragma once

#include "base/core/Csv.h"
#include "shared/data/GridStorageItem.h"
#include "shared/data/StorageData.h"

#include <filesystem>
#include <map>
#include <set>

namespace tolvex {

// Turns the authored tables into the records that client and server read, through the same descriptions.
// docs/static-data.md tells how tables are written.
class DataCompiler {
public:
    // The folder of the tables, and the one of the English texts.
    DataCompiler(std::filesystem::path tables, const std::filesystem::path& texts);

    // Empty as soon as there is one fault.
    StorageData Compile();

    // "GymTiers.csv:12:5: Price: what is wrong"
    const std::vector<std::string>& Faults() const { return faults; }
    // Tables that nobody has written yet; they have no rows.
    const std::vector<std::string>& Missing() const { return missing; }

private:
    // A row's key, and where it stands.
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
    // Whether the header names every column once and nothing else.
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
