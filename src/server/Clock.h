#pragma once

#include "base/core/DateTime.h"

#include <cstdint>

namespace tolvex::server {

class Database;

// The server's time. It lies in the store and only goes forward, also when the machine's clock is set back; tests move it
// ahead. It stands still while a piece of work runs.
class Clock {
public:
    explicit Clock(Database& database);

    DateTime Now() const { return now; }
    std::int32_t Seconds() const; // since 2000
    // What the time would be if nothing that is due were waiting.
    std::int32_t Coming() const;
    // Moves on to the coming time, but not beyond `limit`.
    void GoOn(std::int32_t limit);
    // It runs ahead of the machine's clock by so much more.
    void Skip(std::int32_t seconds);
    void Write();

private:
    Database& database;
    TimeSpan ahead;
    DateTime now;
};

}
