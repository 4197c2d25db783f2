#pragma once

#include <cstdint>
#include <filesystem>
#include <string>
#include <vector>

namespace tolvex {

// Checks once per device how much data the game has written there, and logs a large amount.
class ClientDataChecker {
public:
    struct DataScanEntry {
        std::string filePath; // relative to the folder
        std::int64_t fileSizeBytes = 0;
    };
    struct DataScan {
        std::vector<DataScanEntry> dataScanEntries;
        std::int64_t totalFileSizeBytes = 0;

        bool IsMuch() const;
        std::string ToString() const;
    };

    // Starts in two minutes, on its own thread.
    static void Initalise();
    // At most 50 folders and 3,000 files; ignores links.
    static DataScan Scan(const std::filesystem::path& directoryToScan);
};

}
