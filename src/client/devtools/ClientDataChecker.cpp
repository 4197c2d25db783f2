/*
 * Measures the files in the game's data folder and logs the list if it is large. Initalise
 * schedules Check, which marks the scan as done and runs it on a worker thread of its own. Scan
 * walks the folders breadth first within fixed limits and pauses regularly to spare the disk;
 * IsMuch then decides whether the result is logged.
 */
#include "client/devtools/ClientDataChecker.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "base/core/Process.h"
#include "base/core/ThreadPool.h"
#include "base/engine/Application.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/PlayerPrefs.h"
#include "client/foundation/Service.h"

#include <thread>

namespace tolvex {

namespace {

constexpr float delayToRunCheckerMinutes = 2;
constexpr int maxFileOpsPerDelay = 10;
constexpr std::size_t maxDirectoriesToScan = 50;
constexpr std::size_t maxFilesToScan = 3000;
// 300 * 2^20 is 314,572,800 bytes, which Megabytes prints as 314.57 because it divides by a
// million.
constexpr std::int64_t logAboveTotalStorageSizeBytes = std::int64_t{300} << 20;
constexpr std::size_t logAboveFileCount = 1200;

const BoolPlayerPrefs clientDataScanRan("ClientDataCheckerHasRun");

// A separate thread, because the scan sleeps repeatedly and would block a thread of a shared pool.
struct Worker : Trackable {
    ThreadPool pool{1};
};

std::string Megabytes(std::int64_t bytes) {
    return Format("{0:n2}", static_cast<double>(bytes) / 1e6);
}

void Check() {
    // Tested again after the delay, since an earlier scheduled call may have run meanwhile.
    if (clientDataScanRan.GetValue()) return;
    // Set before the scan starts, so a scan that is cut short isn't repeated at the next start.
    clientDataScanRan.SetValue(true);
    Log::i("Performing Client Data Checking Scan");
    // The folder is copied into the task here, so the worker doesn't touch Application.
    Process::Get<Worker>().pool.Run([folder = Application::Get().dataFolder](const std::stop_token&) {
        const auto scan = ClientDataChecker::Scan(folder);
        if (scan.IsMuch()) Log::i(scan.ToString());
    });
}

}

bool ClientDataChecker::DataScan::IsMuch() const {
    // Either limit is enough: 1,200 tiny files are logged, and so is a single file of 400 MB.
    return totalFileSizeBytes >= logAboveTotalStorageSizeBytes || dataScanEntries.size() >= logAboveFileCount;
}

std::string ClientDataChecker::DataScan::ToString() const {
    std::string text = "Client Data Checker Entries\nTotal Size (MB): " + Megabytes(totalFileSizeBytes) +
                       "\nTotal Files: " + std::to_string(dataScanEntries.size()) + "\n\nPath\tSize (MB)";
    for (const DataScanEntry& entry : dataScanEntries)
        text += "\n" + entry.filePath + "\t" + Megabytes(entry.fileSizeBytes);
    return text;
}

void ClientDataChecker::Initalise() {
    if (!clientDataScanRan.GetValue())
        Service::Get<IFrameHookService>().DelayInvoke(delayToRunCheckerMinutes * 60, &Check);
}

ClientDataChecker::DataScan ClientDataChecker::Scan(const std::filesystem::path& directoryToScan) {
    namespace fs = std::filesystem;
    DataScan scan;
    std::error_code error;
    if (!fs::is_directory(directoryToScan, error)) {
        Log::i("Unable to scan target directory as directory does not exist! Directory: " + directoryToScan.string());
        return scan;
    }
    int operations = 0;
    std::vector<fs::path> directoriesToScan{directoryToScan};
    // Goes by index, because push_back can move the list's elements and would invalidate an
    // iterator.
    for (std::size_t next = 0; next < directoriesToScan.size(); ++next) {
        const fs::path directory = directoriesToScan[next]; // a copy, because the list grows in this loop
        for (fs::directory_iterator entry(directory, error), end; !error && entry != end; entry.increment(error)) {
            // One millisecond after every ten entries, so 3,000 files add about 0.3 seconds of
            // pauses.
            if (++operations % maxFileOpsPerDelay == 0) std::this_thread::sleep_for(std::chrono::milliseconds(1));
            std::error_code unreadable;
            // Following links could count files twice or lead round in a circle.
            if (entry->is_symlink(unreadable)) continue;
            if (entry->is_directory(unreadable)) {
                // The limit includes the start folder. Folders beyond it are left out with all
                // their content.
                if (directoriesToScan.size() < maxDirectoriesToScan) directoriesToScan.push_back(entry->path());
                continue;
            }
            const auto size = static_cast<std::int64_t>(entry->file_size(unreadable));
            // Tested before the size is used: file_size returns the largest unsigned value on
            // failure, which the cast turns into -1.
            if (unreadable || scan.dataScanEntries.size() == maxFilesToScan) continue;
            // Cuts off the start folder: "/data/a/b.bin" scanned from "/data" becomes "/a/b.bin".
            scan.dataScanEntries.push_back({entry->path().string().substr(directoryToScan.string().size()), size});
            scan.totalFileSizeBytes += size;
        }
    }
    return scan;
}

}
