#include "server/store/LogKeeper.h"

#include "base/core/Files.h"

#include <chrono>
#include <iostream>
#include <utility>

namespace tolvex::server {

LogKeeper::LogKeeper(Database& database, std::filesystem::path file)
    : database(database), file(std::move(file)), thread([this](const std::stop_token& end) { Run(end); }) {
    constexpr int longest = 4000; // pages of 4 KB
    database.WhenWritten([this](int pages) {
        {
            const std::scoped_lock guard(lock);
            hasNews = true;
            isLong = pages >= longest;
        }
        if (pages >= longest) wake.notify_one();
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
