#pragma once

#include <atomic>

namespace tolvex {

// Held by work that other threads do for the main thread, until its result is handed over. Tests let no game time pass
// while a response is pending.
class Awaited {
public:
    Awaited() { ++count; }
    Awaited(const Awaited&) : Awaited() {}
    Awaited& operator=(const Awaited&) = default;
    ~Awaited() { --count; }

    static bool Any() { return count > 0; }

private:
    inline static std::atomic<int> count{0};
};

}
