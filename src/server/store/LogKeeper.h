#pragma once

#include "server/store/Database.h"

#include <condition_variable>
#include <mutex>
#include <thread>

namespace tolvex::server {

// SQLite writes into a log first. From time to time the log has to be brought into the main file, and the disk may take
// long over it: this does it on a thread of its own, so that nobody waits. Half a minute later at most, so that little is
// missing when the log is lost.
class LogKeeper {
public:
    LogKeeper(Database& database, std::filesystem::path file);
    ~LogKeeper();
    LogKeeper(const LogKeeper&) = delete;

private:
    void Run(const std::stop_token& end);

    Database& database;
    std::filesystem::path file;
    std::mutex lock;
    std::condition_variable_any wake;
    bool hasNews = false;
    bool isLong = false;
    std::jthread thread;
};

}
