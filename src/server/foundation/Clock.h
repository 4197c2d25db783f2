#pragma once

#include "base/core/DateTime.h"

#include <cstdint>

namespace tolvex::server {

class Database;

// The server's time. It is saved in the store and never goes back, even when the machine's clock does; tests can move
// it forward. It stands still during a transaction. If the machine's clock was behind, the server follows it once it is
// right again. If it was up to a day ahead, the server waits for it while it is off.
class Clock {
public:
    explicit Clock(Database& database);

    DateTime Now() const { return now; }
    std::int32_t Seconds() const; // since 2000
    // The time in ticks, but later for each transaction, even if no time has passed between two of them.
    std::int64_t Moment() const { return moment; }
    // The current time if no jobs were waiting.
    std::int32_t Coming();
    // Advances to the coming time, but not beyond `limit`.
    void Advance(std::int32_t limit);
    // Moves the server's time ahead of the machine's clock, for good.
    void Skip(std::int32_t seconds);
    std::int32_t Skipped() const { return static_cast<std::int32_t>(skipped.TotalSeconds()); }
    void Write();

private:
    DateTime Next();

    Database& database;
    TimeSpan skipped;
    TimeSpan correction; // of the machine's clock: negative while that seems to be ahead
    DateTime now;
    std::int64_t moment = 0;
    DateTime started;    // when the machine started, according to its clock: changes when somebody sets the clock
    TimeSpan rightUntil; // the uptime when the machine's clock last seemed to be right
};

}
