#pragma once

#include <functional>
#include <string_view>

namespace tolvex {

// Where code that client and server share reports bad data. Players never see it: a message goes nowhere unless
// somebody listens, as tests and the data compiler do. Any thread may report.
class CommonLog {
public:
    static void LogError(std::string_view message);

    // Hears every message for as long as it lives. There is one at a time.
    class Listener {
    public:
        explicit Listener(std::function<void(std::string_view)> hear);
        ~Listener();
        Listener(const Listener&) = delete;
        Listener& operator=(const Listener&) = delete;
    };
};

}
