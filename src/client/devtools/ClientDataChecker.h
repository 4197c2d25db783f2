#pragma once

#include <cstdint>
#include <filesystem>
#include <string>
#include <vector>

namespace tolvex {

// Once on each device it looks how much the game has written there, and tells the log when that is a lot.
class ClientDataChecker {
public:
    struct DataScanEntry {
        std::string filePath; // below the folder
        std::int64_t fileSizeBytes = 0;
    };
    struct DataScan {
        std::vector<DataScanEntry> dataScanEntries;
        std::int64_t totalFileSizeBytes = 0;

        bool IsMuch() const;
        std::string ToString() const;
    };

    // Two minutes from now, on a thread of its own.
    static void Initalise();
    // At most 50 folders and 3,000 files, and no links.
    static DataScan Scan(const std::filesystem::path& directoryToScan);
};

}
