#pragma once

#include <functional>
#include <string_view>

namespace tolvex {

// Reports bad data from code that client and server share. Players never see it: messages are dropped without a
// listener, which tests and the data compiler have. Thread-safe.
class CommonLog {
public:
    static void LogError(std::string_view message);

    // Receives every message during its lifetime. Only one can exist at a time.
    class Listener {
    public:
        explicit Listener(std::function<void(std::string_view)> hear);
        ~Listener();
        Listener(const Listener&) = delete;
        Listener& operator=(const Listener&) = delete;
    };
};

}
