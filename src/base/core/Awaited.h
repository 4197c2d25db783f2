#pragma once

#include <atomic>

namespace tolvex {

// Kept by what other threads do for the main thread, until they have handed it over. Tests so let no time pass while an
// answer is on its way.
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
