#include "server/store/LogKeeper.h"

#include <iostream>

namespace tolvex::server {

LogKeeper::LogKeeper(Database& database, std::filesystem::path file)
    : database(database), file(std::move(file)), thread([this](const std::stop_token& end) { Run(end); }) {
    constexpr int longest = 4000; // pages of 4 KB
    database.WhenWritten([this](int pages) {
        if (pages < longest) return;
        {
            const std::scoped_lock guard(lock);
            isLong = true;
        }
        wake.notify_one();
    });
}

LogKeeper::~LogKeeper() {
    database.WhenWritten({});
    thread.request_stop();
    thread.join();
}

void LogKeeper::Run(const std::stop_token& end) {
    std::unique_lock guard(lock);
    while (wake.wait(guard, end, [this] { return isLong; })) {
        isLong = false;
        guard.unlock();
        try {
            Database(file).Run("PRAGMA wal_checkpoint(PASSIVE)");
        } catch (const StoreError& error) {
            std::cerr << error.what() << '\n'; // the log keeps everything until the next time
        }
        guard.lock();
    }
}

}
