#include "server/store/LogKeeper.h"

#include "base/core/Files.h"

#include <algorithm>
#include <chrono>
#include <iostream>
#include <utility>

namespace tolvex::server {

namespace {

constexpr int LongestInPages = 4000; // of 4 KB

// After a backup or many jobs, the log is long and SQLite writes it anew from its start. Cutting off a gigabyte that is
// no longer needed takes almost a second, so each transaction cuts off only a little.
void Shorten(const std::filesystem::path& log) {
    constexpr std::uintmax_t shortest = std::uintmax_t{64} << 20; // far more than LongestInPages
    constexpr std::uintmax_t step = std::uintmax_t{8} << 20;
    std::error_code failure;
    const std::uintmax_t size = std::filesystem::file_size(log, failure);
    if (!failure && size > shortest) std::filesystem::resize_file(log, std::max(size - step, shortest), failure);
}

}

LogKeeper::LogKeeper(Database& database, std::filesystem::path file)
    : database(database), file(std::move(file)), thread([this](const std::stop_token& end) { Run(end); }) {
    database.WhenWritten([this, log = this->file.string() + "-wal"](int pages) {
        if (pages < LongestInPages) Shorten(log);
        {
            const std::scoped_lock guard(lock);
            hasNews = true;
            isLong = pages >= LongestInPages;
        }
        if (pages >= LongestInPages) wake.notify_one();
    });
}

LogKeeper::~LogKeeper() {
    database.WhenWritten({});
    thread.request_stop();
    thread.join();
}

void LogKeeper::Run(const std::stop_token& end) {
    constexpr std::chrono::seconds longestWait{30};
    std::unique_lock guard(lock);
    while (!end.stop_requested()) {
        wake.wait_for(guard, end, longestWait, [this] { return isLong; });
        if (end.stop_requested() || !std::exchange(hasNews, false)) continue;
        isLong = false;
        guard.unlock();
        // While a backup reads the store, SQLite can't copy the log, and then it doesn't wait for the disk either.
        Files::Sync(file.string() + "-wal");
        try {
            Database(file).Run("PRAGMA wal_checkpoint(PASSIVE)");
        } catch (const StoreError& error) {
            std::cerr << error.what() << '\n'; // the log keeps the data until the next attempt
        }
        guard.lock();
    }
}

}
