#pragma once

#include "server/store/Database.h"

#include <condition_variable>
#include <mutex>
#include <thread>

namespace tolvex::server {

// SQLite writes into a log first, which must regularly be copied into the main file. The disk may be slow, so this runs
// on its own thread and nobody waits. It copies at least every 30 seconds, so that little is missing if the log gets
// lost.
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
